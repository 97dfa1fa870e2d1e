import type { ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import { usePullToClose } from "#app/widgets/hooks/usePullToClose";
import "./SceneActionModal.css";

interface SceneActionModalProps {
  device: { alias?: string };
  /** What is to be filled in. */
  deviceView(): ReactNode;
  okButton(): void;
  /** 取消, a tap beside the sheet, or the back key. */
  cancelButton(): void;
  /** What was typed isn't lost by a slip: only the sheet's buttons close it; with "back", a tap beside it does so too. */
  isFirm?: boolean | "back";
}

/** The sheet in which an editor asks about one device. It is drawn only while it asks. */
export function SceneActionModal({
  device: { alias = "" },
  deviceView,
  okButton,
  cancelButton,
  isFirm = false,
}: SceneActionModalProps) {
  const stay = () => {};
  const slip = isFirm === true ? stay : cancelButton;
  const pull = usePullToClose(slip);
  return (
    <Overlay dim="faint" onGround={slip} leave={isFirm ? stay : cancelButton}>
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
