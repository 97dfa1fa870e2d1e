import { type TriggerPickerProps, triggerPickers } from "#app/navigation/screenRegistries";
import { ErrorBoundary, FailedSheet } from "#app/widgets/frames/ErrorBoundary";

/** Asks what about a device starts a linkage, by the picker of its kind. It is drawn only while it asks. */
export function TriggerSheet(props: TriggerPickerProps) {
  const Picker = triggerPickers.get(props.device.attachInfo?.deviceLink.triggerComponent ?? "");
  return (
    <ErrorBoundary standIn={<FailedSheet close={props.cancelButton} />}>
      <Picker {...props} />
    </ErrorBoundary>
  );
}
