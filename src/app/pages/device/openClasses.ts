import { opener } from "#app/navigation/opener";

export interface ClassListInputs {
  /** Gets the classes each time they have been read. */
  changeBlock?(classes: string[]): void;
}

export const openClasses = opener("ClassManagePage");
