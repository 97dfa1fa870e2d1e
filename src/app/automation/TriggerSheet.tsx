import { type TriggerPickerProps, triggerPickers } from "#app/navigation/registers";
import { FailedSheet, Guarded } from "#app/widgets/frames/Guarded";

/** Asks what about a device starts a linkage, by the picker of its kind. It is drawn only while it asks. */
export function TriggerSheet(props: TriggerPickerProps) {
  const Picker = triggerPickers.get(props.device.attachInfo?.deviceLink.triggerComponent ?? "");
  return (
    <Guarded standIn={<FailedSheet close={props.cancelButton} />}>
      <Picker {...props} />
    </Guarded>
  );
}
