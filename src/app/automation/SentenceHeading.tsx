import { appText, isEng } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./SentenceHeading.css";

interface ClauseProps {
  title: string;
  /** Adds to what it is about; without it there is no plus. */
  add?: (() => void) | undefined;
}

/** The words that begin half a sentence. */
export const SentenceHeading = ({ title, add }: ClauseProps) => (
  <h2 className="clause">
    <span>{title}</span>
    {add && (
      <button
        type="button"
        className="hit"
        aria-label={isEng() ? appText("添加") : `${appText("添加")} ${title}`}
        onClick={add}
      >
        <Picture name="common_add_round" />
      </button>
    )}
  </h2>
);
