import type { DeviceRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface StemKeyEdit {
  node: DeviceRecord;
  /** Its number. */
  button: number;
}

/** Sets one key of a stem node. */
export const openStemKey = opener("FourStemNodeEditPage");
