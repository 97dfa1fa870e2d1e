import type { Fields } from "#app/base/records";
import { looselyEqual } from "#app/model/DataOperationTool";

/** The fields of both, one level deep; the second one's win. */
export const merge = (old: Fields | undefined, news: Fields | undefined): Fields => ({ ...old, ...news });

/** The list with the entry in the place of those that agree with it in these fields, or at the end when none does. */
export function upsert<T extends object>(list: T[], entry: T, ...keys: (keyof T)[]): T[] {
  const isSame = (other: T) => keys.every((key) => looselyEqual(other[key], entry[key]));
  return list.some(isSame) ? list.map((other) => (isSame(other) ? entry : other)) : [...list, entry];
}
