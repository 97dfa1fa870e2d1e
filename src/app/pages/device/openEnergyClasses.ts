import { opener } from "#app/navigation/opener";

export interface EnergyClassListInputs {
  /** Called with the classes whenever they were loaded. */
  changeBlock?(classes: string[]): void;
}

export const openEnergyClasses = opener("ClassManagePage");
