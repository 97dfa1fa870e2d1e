import type { HomeRecord } from "../base/records";
import { requireDeviceOnOffState, requireDeviceOnOffStateImage } from "../catalogue/DataConvertCenter";
import { Picture } from "./Picture";

/** A device's picture by its state. Many kinds have one picture for all states, so the look tells them apart. */
export function StatePicture({ record, size }: { record: HomeRecord; size: number }) {
  const name = requireDeviceOnOffStateImage(record) ?? "unknown_device";
  const look = record.offlineState ? "offline" : requireDeviceOnOffState(record) ? undefined : "off";
  return <Picture name={name} look={look} size={size} />;
}
