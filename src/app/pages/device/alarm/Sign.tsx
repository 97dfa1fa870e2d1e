import type { ReactNode } from "react";
import type { DeviceRecord } from "../../../base/records";
import { getDeviceOfflineText } from "../../../catalogue/DataConvertCenter";
import { isOffline } from "../../../catalogue/isOffline";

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

/** How things stand, to be seen at a glance. What a device out of reach said last is told as that. */
export const Sign = ({ record, title, isBad, beside, below, children }: SignProps) => (
  <div className="sign">
    {children}
    <h2 className={isBad ? "bad" : ""}>
      {title}
      {beside}
    </h2>
    {below}
    {isOffline(record) && <p>{getDeviceOfflineText(record)}</p>}
  </div>
);
