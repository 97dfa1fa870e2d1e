import { readEntry } from "./database";
import { decryptRows } from "./encryptedRows";
import type { Row } from "./sqliteFile";

/** The rows of the kept queries, by the text of the query. */
export type KeptRows = Record<string, Row[]>;

/** The database file in the browser's store, and the entry next to it. One transaction writes both. */
export const DATABASE_FILE = ["settings", "modelDB"] as const;
export const KEPT_ROWS_KEY = "modelRows";

/** Reads the rows that were stored with the file; `undefined` if there are none. Loading SQLite would take much longer. */
export async function readKeptRows(): Promise<KeptRows | undefined> {
  const [kept, file] = await Promise.all([
    readEntry<{ version: string; rows: KeptRows }>("settings", KEPT_ROWS_KEY),
    readEntry<{ version: string }>(...DATABASE_FILE),
  ]);
  // Earlier versions of the app change only the file.
  if (!kept || kept.version !== file?.version) return undefined;
  await decryptRows(Object.values(kept.rows).flat());
  return kept.rows;
}
