import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface StemKeyInputs {
  node: DeviceRecord;
  /** Number of the button. */
  button: number;
}

/** Opens the editor for a button of a stem node. */
export const openStemKey = opener("FourStemNodeEditPage");
