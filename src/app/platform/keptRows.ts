import { readEntry } from "./database";
import { decryptRows } from "./encryptedRows";
import type { Row } from "./sqliteFile";

/** The rows of the kept queries, by the text of the query. */
export type KeptRows = Record<string, Row[]>;

/** The entry next to the database file in the browser's store. One transaction writes both. */
export const KEPT_ROWS = "modelRows";

/** Reads the rows that were stored with the file; `undefined` if there are none. Loading SQLite would take much longer. */
export async function readKeptRows(): Promise<KeptRows | undefined> {
  const kept = await readEntry<KeptRows>("settings", KEPT_ROWS);
  if (kept) await decryptRows(Object.values(kept).flat());
  return kept;
}
