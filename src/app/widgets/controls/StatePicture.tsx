import type { HomeRecord } from "#app/base/records";
import { iconStateOf, requireDeviceOnOffStateImage } from "#app/catalogue/DataConvertCenter";
import type { IconState } from "#app/picture/picture";
import { Picture } from "./Picture";

interface StatePictureProps {
  record: HomeRecord;
  /** The picture and its look, where the control view has others than the card. */
  name?: string;
  look?: IconState;
  /** Side in points, where the stylesheet doesn't say. */
  size?: number;
}

/** A device's picture by its state. Many kinds have one picture for all states, so the look tells them apart. */
export function StatePicture({ record, name, look = iconStateOf(record), size }: StatePictureProps) {
  const shown = name ?? requireDeviceOnOffStateImage(record) ?? "unknown_device";
  return <Picture name={shown} look={look} size={size} />;
}
