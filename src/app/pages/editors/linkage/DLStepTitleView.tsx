import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";

interface DLStepTitleViewProps {
  /** Number of the step. */
  step: number;
  title: string;
  onPress(): void;
}

/** The header of a step, with a button that edits it. */
export const DLStepTitleView = ({ step, title, onPress }: DLStepTitleViewProps) => (
  <header>
    <i>{step}</i>
    <span>{title}</span>
    <button type="button" className="hit" aria-label={`${appText("添加")} ${step}`} onClick={onPress}>
      <Picture name="common_add_round" />
    </button>
  </header>
);
