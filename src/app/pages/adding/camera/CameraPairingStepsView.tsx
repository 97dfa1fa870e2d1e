import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { Pager } from "#app/widgets/frames/Pager";
import type { GuideStep } from "./guideSteps";

interface CameraPairingStepsViewProps {
  steps: readonly GuideStep[];
  /** What the button after the last step says, and does. */
  title: string;
  start(): void;
}

/** What to do with the camera itself, in pictures. On the last one it goes on. */
export function CameraPairingStepsView({ steps, title, start }: CameraPairingStepsViewProps) {
  const [at, setAt] = useState(0);
  const isLast = at === steps.length - 1;
  return (
    <div className="steps">
      <Pager at={at} onTurn={setAt} hasDots={!isLast}>
        {steps.map(({ picture, note }) => (
          <figure key={picture}>
            <Picture name={picture} />
            {note && <figcaption>{appText(note)}</figcaption>}
          </figure>
        ))}
      </Pager>
      <RoundTextButton title={isLast ? title : appText("下一步")} onPress={isLast ? start : () => setAt(at + 1)} />
    </div>
  );
}
