import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { Pager } from "#app/widgets/frames/Pager";
import type { GuideStep } from "./guideSteps";

interface CameraPairingStepsViewProps {
  steps: readonly GuideStep[];
  /** Label of the button on the last step; `start` is its action. */
  title: string;
  start(): void;
}

/** Shows in pictures how to prepare the camera. The button on the last one continues. */
export function CameraPairingStepsView({ steps, title, start }: CameraPairingStepsViewProps) {
  const [stepIndex, setStepIndex] = useState(0);
  const isLast = stepIndex === steps.length - 1;
  return (
    <div className="steps">
      <Pager at={stepIndex} onTurn={setStepIndex} hasDots={!isLast}>
        {steps.map(({ picture, note }) => (
          <figure key={picture}>
            <Picture name={picture} />
            {note && <figcaption>{appText(note)}</figcaption>}
          </figure>
        ))}
      </Pager>
      <RoundTextButton
        title={isLast ? title : appText("下一步")}
        onPress={isLast ? start : () => setStepIndex(stepIndex + 1)}
      />
    </div>
  );
}
