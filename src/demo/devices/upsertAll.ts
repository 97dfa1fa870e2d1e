import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { upsert } from "#app/communication/sync/merge";

/** Adds entries to a list. An entry replaces an existing one that has the same number in `field`. */
export const upsertAll = (list: unknown, entries: unknown, field: string): Fields[] =>
  recordsIn(entries).reduce<Fields[]>((all, entry) => upsert(all, entry, field), recordsIn(list));
