import type { ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { usePullToClose } from "#app/widgets/hooks/usePullToClose";
import "./SceneActionModal.css";

interface SceneActionModalProps {
  device: { alias?: string };
  /** Renders the form. */
  deviceView(): ReactNode;
  okButton(): void;
  /** Called by the button "取消" (cancel), a tap next to the sheet, or the back button. */
  cancelButton(): void;
  /**
   * Protects the input: `true` closes the sheet only by its buttons, "back" also by a tap next to it or by pulling it
   * down.
   */
  isFirm?: boolean | "back";
}

/** A bottom sheet with the form for one device. Render it only while it is open. */
export function SceneActionModal({
  device: { alias = "" },
  deviceView,
  okButton,
  cancelButton,
  isFirm = false,
}: SceneActionModalProps) {
  const ignore = () => {};
  const onOutsideTap = isFirm === true ? ignore : cancelButton;
  const pull = usePullToClose(onOutsideTap);
  return (
    <Overlay dim="faint" onGround={onOutsideTap} onBack={isFirm ? ignore : cancelButton}>
      <div className="sheet actionsheet rises" role="dialog" aria-modal aria-label={alias}>
        <header {...pull}>
          <button type="button" onClick={cancelButton}>
            {appText("取消")}
          </button>
          <b className="one">{alias}</b>
        </header>
        <div className="place">{deviceView()}</div>
        <footer>
          <button type="button" onClick={okButton}>
            {appText("确定")}
          </button>
        </footer>
      </div>
    </Overlay>
  );
}
