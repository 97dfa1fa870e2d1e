import type { DeviceRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export interface StemKeyEdit {
  node: DeviceRecord;
  /** Its number. */
  button: number;
}

/** Sets one key of a stem node. */
export const openStemKey = (navigator: Navigator, edit: StemKeyEdit): void =>
  navigator.push({ name: "FourStemNodeEditPage", component: "FourStemNodeEditPage", params: edit });
