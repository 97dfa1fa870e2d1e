import { appText } from "#app/translation/appText";
import { Picture } from "./Picture";
import "./LargeButtonBar.css";

export interface LargeButton {
  title: string;
  picture: string;
  look?: string;
  /** It switches something that goes on until it is pressed again. */
  isOn?: boolean;
  /** Stands under it in place of its title. */
  says?: string;
  disabled?: boolean;
  press(): void;
}

/** Large keys under a picture. */
export const LargeButtonBar = ({ keys }: { keys: LargeButton[] }) => (
  <div className="deck">
    {keys.map(({ title, picture, look = "", isOn, says, disabled, press }) => (
      <button
        type="button"
        key={title}
        className={isOn ? `${look} running` : look}
        aria-label={says && appText(title)}
        aria-pressed={isOn}
        disabled={disabled}
        onClick={press}
      >
        <Picture name={picture} />
        {says ?? appText(title)}
      </button>
    ))}
  </div>
);
