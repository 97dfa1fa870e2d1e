import { SceneActionModal } from "../../automation/SceneActionModal";
import type { TriggerPickerProps } from "../../navigation/registers";
import { ComingSoonView } from "../../widgets/frames/ComingSoon";

/** Stands for the picker of a trigger that isn't there yet; the condition stays as it is. */
export const ComingSoonPicker = ({ device, cancelButton }: TriggerPickerProps) => (
  <SceneActionModal
    device={device}
    deviceView={() => <ComingSoonView />}
    okButton={cancelButton}
    cancelButton={cancelButton}
  />
);
