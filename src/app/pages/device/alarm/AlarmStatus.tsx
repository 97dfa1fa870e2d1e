import type { ReactNode } from "react";
import type { DeviceRecord } from "#app/base/records";
import { getDeviceOfflineText } from "#app/catalogue/DataConvertCenter";
import { isOffline } from "#app/model/isOffline";

interface SignProps {
  record: DeviceRecord;
  /** State of the device. */
  title: string;
  isBad: boolean;
  /** Shown next to the title. */
  beside?: ReactNode;
  /** Shown below the title. */
  below?: ReactNode;
  /** The icon. */
  children: ReactNode;
}

/**
 * Shows the state of a device with an icon and a title. If the device is offline without a reported problem, "offline"
 * is the title and the last state is shown below it: that may no longer be true.
 */
export function AlarmStatus({ record, title, isBad, beside, below, children }: SignProps) {
  const gone = isOffline(record) && getDeviceOfflineText(record);
  const [headline, note] = gone && !isBad ? [gone, title] : [title, gone];
  return (
    <div className="sign">
      {children}
      <h2 className={isBad ? "bad" : ""}>
        {headline}
        {beside}
      </h2>
      {below}
      {note && <p>{note}</p>}
    </div>
  );
}
