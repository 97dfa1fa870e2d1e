import { appText } from "#app/translation/appText";
import { AlertView } from "#app/widgets/dialogs/AlertView";

interface SwitchQuestionProps {
  /** What is asked for; nothing is asked without it. */
  wish: boolean | undefined;
  yes(wish: boolean): void;
  no(): void;
}

/** Asks before a whole line goes on or off. */
export const SwitchQuestion = ({ wish, yes, no }: SwitchQuestionProps) => (
  <AlertView
    visible={wish !== undefined}
    tipMessage={appText(wish ? "确定打开设备吗？" : "确定关闭设备吗？")}
    okButtonAction={() => yes(wish!)}
    cancleButtonAction={no}
  />
);
