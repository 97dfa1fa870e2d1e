import type { Category } from "#app/automation/conditions";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { BoundsPicker } from "./BoundsPicker";
import { UNITS } from "./measured";
import { OptionPicker } from "./OptionPicker";

/** Asks which reading or event of a sensor or an indoor unit starts a linkage. */
export function OtherDeviceLinkPage(props: TriggerPickerProps) {
  const unit = UNITS[props.category as Category];
  return unit ? <BoundsPicker {...props} unit={unit} /> : <OptionPicker {...props} isFirm />;
}
