import type { Step } from "#app/automation/steps";
import { opener } from "#app/navigation/opener";

export interface StepInputs {
  /** `undefined` to add a new step. */
  step: Step | undefined;
  /** Called with the complete step when the user saves. The step may be empty. */
  reloadAction(step: Step): void;
}

/** Opens the page on which the user edits one step of a linkage. */
export const openStep = opener("DLActionSelectPage");
