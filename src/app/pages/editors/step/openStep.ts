import type { Step } from "#app/automation/steps";
import { opener } from "#app/navigation/opener";

export interface StepEdit {
  /** Nothing for a new one. */
  step: Step | undefined;
  /** Gets the whole step once the user has saved it; it may be empty. */
  reloadAction(step: Step): void;
}

/** Lets the user say what one step of a linkage does. */
export const openStep = opener("DLActionSelectPage");
