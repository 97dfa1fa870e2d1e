import { useState } from "react";
import type { ServerSets } from "../../../settings";
import { AlertView, type AlertViewProps } from "../../widgets/dialogs/AlertView";
import { chooseServerSet } from "./chooseServerSet";
import "./login.css";

const CHOICES: [keyof ServerSets, string][] = [
  ["development", "开发"],
  ["test", "测试"],
  ["product", "生产"],
];

interface IPAlertViewProps extends AlertViewProps {
  /** A tap beside the dialog does nothing, nor does the back key. */
  isClickBlank?: boolean;
  okButtonAction(): void;
}

const asWritten = (text: unknown) => String(text);

/** Asks developers which servers to use. Its own texts stay Chinese. */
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
      say={asWritten}
    >
      <div className="servers" role="radiogroup" aria-label="选择环境">
        选择环境：
        <div>
          {CHOICES.map(([name, text]) => (
            <label key={name}>
              <input type="radio" name="servers" checked={choice === name} onChange={() => setChoice(name)} />
              {text}
            </label>
          ))}
        </div>
      </div>
    </AlertView>
  );
}
