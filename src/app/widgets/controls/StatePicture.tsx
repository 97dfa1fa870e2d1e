import type { HomeRecord } from "../../base/records";
import { lookOf, requireDeviceOnOffStateImage } from "../../catalogue/DataConvertCenter";
import { Picture } from "./Picture";

/** A device's picture by its state. Many kinds have one picture for all states, so the look tells them apart. */
export function StatePicture({ record, size }: { record: HomeRecord; size: number }) {
  const name = requireDeviceOnOffStateImage(record) ?? "unknown_device";
  return <Picture name={name} look={lookOf(record)} size={size} />;
}
