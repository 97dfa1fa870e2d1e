import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";

interface SwitchQuestionProps {
  /** Requested state. If it is `undefined`, no dialog is shown. */
  wish: boolean | undefined;
  yes(wish: boolean): void;
  no(): void;
}

/** Asks for confirmation before a complete circuit is switched on or off. */
export const SwitchConfirmation = ({ wish, yes, no }: SwitchQuestionProps) => (
  <AlertView
    visible={wish !== undefined}
    tipMessage={appText(wish ? "确定打开设备吗？" : "确定关闭设备吗？")}
    okButtonAction={() => yes(wish!)}
    cancleButtonAction={no}
  />
);
