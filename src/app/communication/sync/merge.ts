import type { Fields } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";

/** Returns the fields of both records, one level deep. Those of the second record win. */
export const merge = (old: Fields | undefined, changes: Fields | undefined): Fields => ({ ...old, ...changes });

/** Replaces the entries that have the same values in these fields, or appends the entry if there are none. */
export function upsert<T extends object>(list: T[], entry: T, ...keys: (keyof T)[]): T[] {
  const isSame = (other: T) => keys.every((key) => looselyEqual(other[key], entry[key]));
  return list.some(isSame) ? list.map((other) => (isSame(other) ? entry : other)) : [...list, entry];
}
