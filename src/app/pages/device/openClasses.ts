import type { Navigator } from "#app/navigation/stack";

export interface ClassListInputs {
  /** Gets the classes each time they have been read. */
  changeBlock?(classes: string[]): void;
}

export const openClasses = (navigator: Navigator, inputs: ClassListInputs): void =>
  navigator.push({ name: "ClassManagePage", component: "ClassManagePage", params: inputs });
