import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { OptionPicker } from "./OptionPicker";

/** A bottom sheet in which the user selects the mode of a door monitor that triggers a linkage. */
export const DeviceLinkageTriggerFermaxMonitor = (props: TriggerPickerProps) => <OptionPicker {...props} first={0} />;
