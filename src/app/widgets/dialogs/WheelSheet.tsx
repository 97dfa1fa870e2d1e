import type { KeyboardEvent, ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { usePullToClose } from "../hooks/usePullToClose";
import { Overlay } from "./Overlay";
import "./WheelSheet.css";

interface WheelSheetProps {
  title: string;
  /** The wheels. The caller stores their values, and decides when to apply them. */
  children: ReactNode;
  /** Called by 确定. If omitted, there are no buttons and no visible title, because each turn applies immediately. */
  okAction?(): void;
  /** Called by 取消, a tap next to the sheet, and the back key. */
  cancelAction(): void;
}

/** A bottom sheet with wheels. */
export function WheelSheet({ title, children, okAction, cancelAction }: WheelSheetProps) {
  const pull = usePullToClose(cancelAction);
  const confirm = ({ key, target }: KeyboardEvent) => {
    if (key === "Enter" && !(target instanceof HTMLButtonElement)) (okAction ?? cancelAction)();
  };
  return (
    <Overlay dim="light" onGround={cancelAction} onBack={cancelAction}>
      <div className="wheelsheet rises" role="dialog" aria-modal aria-label={title} onKeyDown={confirm}>
        {okAction && (
          <header {...pull}>
            <button type="button" onClick={cancelAction}>
              {appText("取消")}
            </button>
            <b className="one">{title}</b>
            <button type="button" onClick={okAction}>
              {appText("确定")}
            </button>
          </header>
        )}
        {children}
      </div>
    </Overlay>
  );
}
