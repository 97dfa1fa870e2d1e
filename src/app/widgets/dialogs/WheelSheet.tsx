import type { KeyboardEvent, ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { usePullToClose } from "../hooks/usePullToClose";
import { Overlay } from "./Overlay";
import "./WheelSheet.css";

interface WheelSheetProps {
  title: string;
  /** The wheels. Their owner keeps what they show, and takes it over when it likes. */
  children: ReactNode;
  /** 确定. Without it there are no buttons and no title to see: each turn counts at once. */
  okAction?(): void;
  /** 取消, a tap beside the sheet, or the back key. */
  cancelAction(): void;
}

/** Wheels that rise from the bottom of the screen. */
export function WheelSheet({ title, children, okAction, cancelAction }: WheelSheetProps) {
  const pull = usePullToClose(cancelAction);
  const confirm = ({ key, target }: KeyboardEvent) => {
    if (key === "Enter" && !(target instanceof HTMLButtonElement)) (okAction ?? cancelAction)();
  };
  return (
    <Overlay dim="light" onGround={cancelAction} leave={cancelAction}>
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
