import { appText } from "../translation/appText";
import { Picture } from "../widgets/controls/Picture";

interface ClauseProps {
  title: string;
  add(): void;
}

/** The words that begin half a sentence, and a plus for what belongs to it. */
export const Clause = ({ title, add }: ClauseProps) => (
  <h2 className="clause">
    <span>{title}</span>
    <button type="button" className="hit" aria-label={`${appText("添加")} ${title}`} onClick={add}>
      <Picture name="common_add_round" />
    </button>
  </h2>
);
