import { type ComponentProps, useState } from "react";
import { appText } from "../../translation/appText";
import { Picture } from "../controls/Picture";
import { TextInputBottomLine } from "./TextInputBottomLine";
import "./PasswordField.css";

/** A password that is no login: who types it may read it. */
export function PasswordField(field: ComponentProps<typeof TextInputBottomLine>) {
  const [isReadable, setReadable] = useState(false);
  return (
    <TextInputBottomLine {...field} secureTextEntry={!isReadable}>
      <button
        type="button"
        className="eye hit"
        aria-label={appText("显示密码")}
        aria-pressed={isReadable}
        onClick={() => setReadable(!isReadable)}
      >
        <Picture name={isReadable ? "password_shown" : "password_hidden"} size={22} />
      </button>
    </TextInputBottomLine>
  );
}
