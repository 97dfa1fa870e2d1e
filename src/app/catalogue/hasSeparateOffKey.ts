import { parseRecord } from "#app/base/parseJson";
import type { HomeRecord, VdeviceRecord } from "#app/base/records";

/**
 * Returns whether a custom remote has separate buttons for on and off. Only those with the layout of an air conditioner
 * do.
 */
export const hasSeparateOffKey = (record: HomeRecord | undefined): boolean =>
  parseRecord((record as VdeviceRecord | undefined)?.layout)?.["learnType"] === "AIR";
