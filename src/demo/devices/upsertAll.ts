import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { upsert } from "#app/communication/sync/merge";

/** A list in which each new entry takes the place of the one with the same number, which `field` holds. */
export const upsertAll = (list: unknown, news: unknown, field: string): Fields[] =>
  recordsIn(news).reduce<Fields[]>((all, entry) => upsert(all, entry, field), recordsIn(list));
