import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";

interface DLStepTitleViewProps {
  /** Its number. */
  step: number;
  title: string;
  onPress(): void;
}

/** The head of a step, by which more is added to it. */
export const DLStepTitleView = ({ step, title, onPress }: DLStepTitleViewProps) => (
  <header>
    <i>{step}</i>
    <span>{title}</span>
    <button type="button" className="hit" aria-label={`${appText("添加")} ${step}`} onClick={onPress}>
      <Picture name="common_add_round" />
    </button>
  </header>
);
