import { opener } from "#app/navigation/opener";

export interface ClassListInputs {
  /** Called with the classes whenever they were loaded. */
  changeBlock?(classes: string[]): void;
}

export const openClasses = opener("ClassManagePage");
