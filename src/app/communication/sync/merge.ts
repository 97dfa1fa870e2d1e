import type { Fields } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";

/** Returns the fields of both records, one level deep. Those of the second record win. */
export const merge = (old: Fields | undefined, news: Fields | undefined): Fields => ({ ...old, ...news });

/**
 * Returns the list with the entry in place of those with equal values in these fields, or at the end if there are none.
 */
export function upsert<T extends object>(list: T[], entry: T, ...keys: (keyof T)[]): T[] {
  const isSame = (other: T) => keys.every((key) => looselyEqual(other[key], entry[key]));
  return list.some(isSame) ? list.map((other) => (isSame(other) ? entry : other)) : [...list, entry];
}
