import { type ReactNode, useEffect, useId, useRef } from "react";
import { noop } from "#app/base/noop";
import { isComputer } from "#app/platform/phone";
import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { Overlay, type OverlayProps } from "./Overlay";

interface BoxButton {
  text: string;
  action(): void;
}

interface BoxProps extends Omit<OverlayProps, "children"> {
  title: string;
  /** Text below the title. Screen readers read it when the dialog opens. */
  message?: string;
  buttons: BoxButton[];
  /** CSS classes for the layout of an input dialog. */
  className?: string;
  children?: ReactNode;
}

/**
 * Ignore Enter for this long (ms) after a dialog without a field opens: a user who was typing would dismiss it unread.
 */
const ENTER_DELAY_MS = 500;

/**
 * On a computer: selects the text of the first field, so that the user can type over it. Enter presses the last button.
 */
function useKeyboard() {
  const dialog = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!isComputer()) return;
    const field = dialog.current?.querySelector("input");
    field?.focus();
    field?.select();
    const ignoreUntil = field ? 0 : Date.now() + ENTER_DELAY_MS;
    const confirm = (event: KeyboardEvent) => {
      const { key, repeat, isComposing, target } = event;
      if (key !== "Enter" || repeat || isComposing || target instanceof HTMLButtonElement) return;
      if (!dialog.current || dialog.current.closest("[inert]")) return;
      event.preventDefault();
      if (Date.now() < ignoreUntil) return;
      dialog.current.querySelector<HTMLElement>("footer button:last-child")?.click();
      // If the value was rejected, the user can correct it immediately.
      if (target instanceof HTMLInputElement) queueMicrotask(() => target.focus());
    };
    document.addEventListener("keydown", confirm);
    return () => document.removeEventListener("keydown", confirm);
  }, []);
  return dialog;
}

/**
 * The frame of all message and input dialogs. It never closes automatically, only by the actions of its buttons. The
 * back key does the same as the first button, which cancels if there are two.
 */
export function Box({
  title,
  message,
  buttons,
  className = "",
  onBack = buttons[0]?.action,
  children,
  ...overlay
}: BoxProps) {
  const dialog = useKeyboard();
  const messageId = useId();
  return (
    <Overlay {...overlay} onBack={onBack}>
      <div
        ref={dialog}
        className={`box ${className}`}
        role="alertdialog"
        aria-modal
        aria-label={title}
        aria-describedby={message && messageId}
      >
        <h2>{title}</h2>
        {message && <p id={messageId}>{message}</p>}
        {children}
        <footer>
          {buttons.map(({ text, action }, index) => (
            <button type="button" key={index} onClick={action}>
              {text}
            </button>
          ))}
        </footer>
      </div>
    </Overlay>
  );
}

interface PopUpBoxModalProps {
  visible?: boolean;
  title?: string;
  tipMessage?: string;
  tipImage?: string;
  cancelButtonText?: string;
  okButtonText?: string;
  cancleButtonAction?(): void;
  okButtonAction?(): void;
  /** Called by the back key, if the first button does more than cancel. */
  onBack?(): void;
}

/** A confirmation dialog with two buttons. */
export function PopUpBoxModal({
  visible = false,
  title = appText("提示"),
  tipMessage = "要提示的内容",
  tipImage,
  cancelButtonText = appText("取消"),
  okButtonText = appText("确定"),
  cancleButtonAction = noop,
  okButtonAction = noop,
  onBack,
}: PopUpBoxModalProps) {
  if (!visible) return null;
  const buttons = [
    { text: cancelButtonText, action: cancleButtonAction },
    { text: okButtonText, action: okButtonAction },
  ];
  return (
    <Box title={title} message={tipMessage} buttons={buttons} onBack={onBack}>
      {tipImage && <Picture name={tipImage} className="tip" />}
    </Box>
  );
}

interface PopUpBoxSingleProps {
  visible?: boolean;
  title?: string;
  tipMessage?: string;
  buttonText?: string;
  buttonAction?(): void;
}

function SingleBox({
  visible = false,
  title = appText("提示"),
  tipMessage = "要提示的内容",
  buttonText = appText("确定"),
  buttonAction = noop,
  layer,
}: PopUpBoxSingleProps & { layer: "screen" | "top" }) {
  if (!visible) return null;
  const buttons = [{ text: buttonText, action: buttonAction }];
  return <Box title={title} message={tipMessage} layer={layer} buttons={buttons} />;
}

/** A message dialog with one button. */
export const PopUpBoxSingleModel = (props: PopUpBoxSingleProps) => <SingleBox {...props} layer="screen" />;
/** Like `PopUpBoxSingleModel`, but above all other overlays: for views inside other pages or bottom sheets. */
export const PopUpBoxSingleModelForReport = (props: PopUpBoxSingleProps) => <SingleBox {...props} layer="top" />;
