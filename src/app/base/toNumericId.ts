import type { Id } from "./records";

/** Converts an id for a sort order, which contains numbers. Ids with letters or leading zeros stay strings. */
export const toNumericId = (id: Id): Id => (/^(0|[1-9]\d{0,14})$/.test(String(id)) ? Number(id) : id);
