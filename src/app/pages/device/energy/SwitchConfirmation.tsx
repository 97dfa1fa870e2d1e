import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";

interface SwitchQuestionProps {
  /** Requested state. If it is `undefined`, no dialog is shown. */
  requested: boolean | undefined;
  confirm(isOn: boolean): void;
  cancel(): void;
}

/** Asks for confirmation before a complete circuit is switched on or off. */
export const SwitchConfirmation = ({ requested, confirm, cancel }: SwitchQuestionProps) => (
  <AlertView
    visible={requested !== undefined}
    tipMessage={appText(requested ? "确定打开设备吗？" : "确定关闭设备吗？")}
    okButtonAction={() => confirm(requested!)}
    cancleButtonAction={cancel}
  />
);
