import type { Step } from "#app/automation/steps";
import type { Navigator } from "#app/navigation/stack";

export interface StepEdit {
  /** Nothing for a new one. */
  step: Step | undefined;
  /** Gets the whole step once the user has saved it; it may be empty. */
  reloadAction(step: Step): void;
}

/** Lets the user say what one step of a linkage does. */
export const openStep = (navigator: Navigator, edit: StepEdit): void =>
  navigator.push({ name: "DLActionSelectPage", component: "DLActionSelectPage", params: edit });
