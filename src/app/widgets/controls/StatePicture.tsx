import type { HomeRecord } from "#app/base/records";
import { iconStateOf, requireDeviceOnOffStateImage } from "#app/catalogue/DataConvertCenter";
import type { IconState } from "#app/picture/picture";
import { Picture } from "./Picture";

interface StatePictureProps {
  record: HomeRecord;
  /** Icon and icon state, if the control view has others than the card. */
  name?: string;
  look?: IconState;
  /** Width and height (px). Defaults to those of the stylesheet. */
  size?: number;
}

/**
 * Renders the icon of a device in its current state. Many kinds have the same icon for all states: only `look` differs.
 */
export function StatePicture({ record, name, look = iconStateOf(record), size }: StatePictureProps) {
  const iconName = name ?? requireDeviceOnOffStateImage(record) ?? "unknown_device";
  return <Picture name={iconName} look={look} size={size} />;
}
