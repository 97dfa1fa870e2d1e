import type { ReactNode } from "react";
import type { DeviceRecord } from "#app/base/records";
import { getDeviceOfflineText } from "#app/catalogue/DataConvertCenter";
import { isOffline } from "#app/model/isOffline";

interface SignProps {
  record: DeviceRecord;
  /** How things stand, in a word. */
  title: string;
  isBad: boolean;
  /** Beside the title. */
  beside?: ReactNode;
  /** More of it, below the title. */
  below?: ReactNode;
  /** The picture. */
  children: ReactNode;
}

/** How things stand, to be seen at a glance. Out of reach nothing is known to be well: what was said last stands below that. */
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
