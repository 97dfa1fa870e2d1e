import { appText, isEng } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./SentenceHeading.css";

interface SentenceHeadingProps {
  title: string;
  /** Called by the plus button. If omitted, there is no such button. */
  add?: (() => void) | undefined;
}

/** A heading that begins a sentence, such as "如果满足" (if). The list below it completes the sentence. */
export const SentenceHeading = ({ title, add }: SentenceHeadingProps) => (
  <h2 className="clause">
    <span>{title}</span>
    {add && (
      <button
        type="button"
        className="hit"
        aria-label={isEng() ? appText("添加") : `${appText("添加")} ${title}`}
        aria-description={isEng() ? title : undefined}
        onClick={add}
      >
        <Picture name="common_add_round" />
      </button>
    )}
  </h2>
);
