import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import "./EyeButton.css";

/** The button next to a password that shows or hides it. */
export const EyeButton = ({ isReadable, onFlip }: { isReadable: boolean; onFlip(): void }) => (
  <button type="button" className="eye hit" aria-label={appText("显示密码")} aria-pressed={isReadable} onClick={onFlip}>
    <Picture name={isReadable ? "password_shown" : "password_hidden"} size={22} />
  </button>
);
