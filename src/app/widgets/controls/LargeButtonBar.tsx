import { appText } from "#app/translation/appText";
import { Picture } from "./Picture";
import "./LargeButtonBar.css";

export interface LargeButton {
  title: string;
  picture: string;
  look?: string;
  /** For buttons that start something and stop it when they are pressed again: whether it is running. */
  isOn?: boolean;
  /** Text below the icon. Defaults to the title. */
  text?: string;
  disabled?: boolean;
  press(): void;
}

/** Large buttons below a video. */
export const LargeButtonBar = ({ keys }: { keys: LargeButton[] }) => (
  <div className="deck">
    {keys.map(({ title, picture, look = "", isOn, text, disabled, press }) => (
      <button
        type="button"
        key={title}
        className={isOn ? `${look} running` : look}
        aria-label={text && appText(title)}
        aria-pressed={isOn}
        disabled={disabled}
        onClick={press}
      >
        <Picture name={picture} />
        {text ?? appText(title)}
      </button>
    ))}
  </div>
);
