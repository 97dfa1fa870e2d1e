import type { DeviceRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

export interface StemKeyEdit {
  node: DeviceRecord;
  /** Its number. */
  button: number;
}

/** Sets one key of a stem node. */
export const openStemKey = (navigator: Navigator, edit: StemKeyEdit): void =>
  navigator.push({ name: "FourStemNodeEditPage", component: "FourStemNodeEditPage", params: edit });
