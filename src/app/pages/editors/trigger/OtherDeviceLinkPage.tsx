import type { Category } from "#app/catalogue/triggers";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { BoundsPicker } from "./BoundsPicker";
import { CONDITION_UNITS } from "./measured";
import { OptionPicker } from "./OptionPicker";

/** A bottom sheet in which the user sets the reading or event of a sensor or indoor station that triggers a linkage. */
export function OtherDeviceLinkPage(props: TriggerPickerProps) {
  const unit = CONDITION_UNITS[props.category as Category];
  return unit ? <BoundsPicker {...props} unit={unit} /> : <OptionPicker {...props} isFirm />;
}
