import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";
import type { Navigator } from "#app/navigation/stack";
import type { ContactState } from "./dryContacts";

export interface DryContactInputs {
  node: DeviceRecord;
  /** Number of the contact. */
  contact: number;
}

/** Opens the page that selects what is wired to a contact, and lists its states. */
export const openDryContact = opener("FourStemNodeEditPageNew");

export interface ContactSceneInputs {
  node: DeviceRecord;
  contactState: ContactState;
  /** Called when the state is saved, with the name of its contact. */
  saved?(): void;
}

/** Opens the page for the actions of a contact's state. */
export const openContactScene = (navigator: Navigator, edit: ContactSceneInputs): void =>
  navigator.push({ name: "ButtonAddEditScenePage", component: "FourStemNodeScenePageNew", params: edit });
