import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { OptionPicker } from "./OptionPicker";

/** Asks which mode of a door monitor starts a linkage. */
export const DeviceLinkageTriggerFermaxMonitor = (props: TriggerPickerProps) => <OptionPicker {...props} first={0} />;
