import { useState } from "react";
import { AlertView, type AlertViewProps } from "#app/widgets/dialogs/AlertView";
import { RadioRow } from "#app/widgets/inputs/RadioRow";
import type { ServerSets } from "../../../../settings";
import { chooseServerSet } from "./chooseServerSet";

const CHOICES: { id: keyof ServerSets; title: string }[] = [
  { id: "development", title: "开发" },
  { id: "test", title: "测试" },
  { id: "product", title: "生产" },
];

interface IPAlertViewProps extends AlertViewProps {
  /** Makes a tap next to the dialog and the back key do nothing. */
  isClickBlank?: boolean;
  okButtonAction(): void;
}

const asWritten = (text: unknown) => String(text);

/** Dialog for developers to select the servers. Its texts aren't translated. */
export function IPAlertView({ isClickBlank = false, okButtonAction, ...props }: IPAlertViewProps) {
  const [choice, setChoice] = useState<keyof ServerSets>("test");
  return (
    <AlertView
      {...props}
      {...(isClickBlank && { backGroundAction() {} })}
      okButtonAction={(texts) => {
        okButtonAction();
        chooseServerSet(choice, texts);
      }}
      isUntouchedFine
      translate={asWritten}
    >
      <RadioRow label="选择环境：" options={CHOICES} selected={choice} choose={(id) => setChoice(id)} />
    </AlertView>
  );
}
