import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import type { ContactState } from "./dryContacts";

export interface DryContactEdit {
  node: DeviceRecord;
  /** Its number. */
  contact: number;
}

/** Says what is wired to a contact, and leads to what each of its states does. */
export const openDryContact = (navigator: Navigator, edit: DryContactEdit): void =>
  navigator.push({ name: "FourStemNodeEditPageNew", component: "FourStemNodeEditPageNew", params: edit });

export interface ContactSceneEdit {
  node: DeviceRecord;
  spot: ContactState;
}

/** Lets the user say what devices do when a contact comes into a state. */
export const openContactScene = (navigator: Navigator, edit: ContactSceneEdit): void =>
  navigator.push({ name: "ButtonAddEditScenePage", component: "FourStemNodeScenePageNew", params: edit });
