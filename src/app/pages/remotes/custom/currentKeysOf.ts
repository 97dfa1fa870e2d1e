import type { VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { type CustomKey, readKeys } from "./layout";

/**
 * Returns the buttons of a custom remote, also those that another phone has added since this copy of the
 * record was made.
 */
export const currentKeysOf = ({ vdeviceId, layout }: VdeviceRecord): CustomKey[] =>
  readKeys(AppData.vDeviceMap.get(String(vdeviceId))?.layout ?? layout);
