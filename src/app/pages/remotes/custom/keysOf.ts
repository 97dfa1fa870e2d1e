import type { VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { type CustomKey, keysIn } from "./layout";

/**
 * Returns the buttons of a custom remote, also those that another phone has added since this copy of the
 * record was made.
 */
export const keysOf = ({ vdeviceId, layout }: VdeviceRecord): CustomKey[] =>
  keysIn(AppData.vDeviceMap.get(String(vdeviceId))?.layout ?? layout);
