import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import type { ContactState } from "./dryContacts";

export interface DryContactEdit {
  node: DeviceRecord;
  /** Its number. */
  contact: number;
}

/** Says what is wired to a contact, and leads to what each of its states does. */
export const openDryContact = opener("FourStemNodeEditPageNew");

export interface ContactSceneEdit {
  node: DeviceRecord;
  spot: ContactState;
}

/** Lets the user say what devices do when a contact comes into a state. */
export const openContactScene = (navigator: Navigator, edit: ContactSceneEdit): void =>
  navigator.push({ name: "ButtonAddEditScenePage", component: "FourStemNodeScenePageNew", params: edit });
