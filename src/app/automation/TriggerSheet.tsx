import { type TriggerPickerProps, triggerPickers } from "#app/navigation/screenRegistries";
import { ErrorBoundary, FailedSheet } from "#app/widgets/frames/ErrorBoundary";

/**
 * A bottom sheet in which the user selects the condition with which a device triggers a linkage, with the picker of its
 * kind. Render it only while it is open.
 */
export function TriggerSheet(props: TriggerPickerProps) {
  const Picker = triggerPickers.get(props.device.attachInfo?.deviceLink.triggerComponent ?? "");
  return (
    <ErrorBoundary standIn={<FailedSheet close={props.cancelButton} />}>
      <Picker {...props} />
    </ErrorBoundary>
  );
}
