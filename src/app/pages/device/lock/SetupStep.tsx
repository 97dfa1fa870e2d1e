import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";

interface SetupStepProps {
  title: string;
  isDone: boolean;
  /** Instructions for this step. */
  hint: string;
  picture?: string;
}

/** A step for setting up a lock, with a check mark when it is done. */
export function SetupStep({ title, isDone, hint, picture }: SetupStepProps) {
  const [isDialogOpen, setDialogOpen] = useState(false);
  const close = () => setDialogOpen(false);
  return (
    <div className="row">
      {isDone ? <SelectionMark isSelected /> : <span className="mark" />}
      <span className="one">{title}</span>
      <button
        type="button"
        className="info hit"
        aria-label={`${appText("提示")} ${title}`}
        onClick={() => setDialogOpen(true)}
      >
        <Picture name="info" />
      </button>
      <PopUpBoxModal
        visible={isDialogOpen}
        tipMessage={hint}
        tipImage={picture}
        okButtonAction={close}
        cancleButtonAction={close}
      />
    </div>
  );
}
