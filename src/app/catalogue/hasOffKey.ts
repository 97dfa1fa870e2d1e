import { parseRecord } from "#app/base/parseJson";
import type { HomeRecord, VdeviceRecord } from "#app/base/records";

/** A custom remote is laid out like that of some appliance; only an air conditioner's has keys for on and for off. */
export const hasOffKey = (record: HomeRecord | undefined): boolean =>
  parseRecord((record as VdeviceRecord | undefined)?.layout)?.["learnType"] === "AIR";
