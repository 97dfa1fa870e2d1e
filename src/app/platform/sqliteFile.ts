import initSqlJs, {
  type Database,
  type SqlJsConfig,
  type SqlJsStatic,
  type Statement as SqlStatement,
  type SqlValue,
} from "sql.js";
import { uuid } from "#app/base/uuid";
import { changeEntry, readEntry } from "./database";
import { decryptRows, encryptSecrets, type Secret } from "./encryptedRows";
import { DATABASE_FILE, KEPT_ROWS_KEY, type KeptRows } from "./keptRows";

export type Value = SqlValue | Secret;

/** Executed once for each row of values, or once if there are none. */
export interface Statement {
  sql: string;
  rows?: Value[][];
  /** Returns no rows. Instead, each change of the file also stores the rows of this query: see `readKeptRows`. */
  isKept?: true;
}
/** A selected row, without its empty columns. */
export type Row = Record<string, string | number>;

interface Transaction {
  statements: Statement[];
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

/** The database file as stored in IndexedDB. Each write gives it a new version. */
interface StoredFile {
  version: string;
  /** Earlier versions of the app stored a Blob, which some browsers reject in a private tab. */
  file: Uint8Array<ArrayBuffer> | Blob;
}

/** The texts of all queries that were sent with `isKept`. */
const keptQueries = new Set<string>();

let config: SqlJsConfig | undefined;
let library: Promise<SqlJsStatic> | undefined;
let currentFile: { file: Database; version?: string } | undefined;
const queue: Transaction[] = [];
let isRunning = false;

/** Sets where the library finds its code. By default, it is next to the library. */
export function setSqlConfig(newConfig: SqlJsConfig): void {
  config = newConfig;
}

function closeFile(): void {
  currentFile?.file.close();
  currentFile = undefined;
}

/** Returns a number that increases with each change of the file. */
const changesOf = (file: Database): unknown =>
  file.exec("SELECT total_changes() + schema_version FROM pragma_schema_version")[0]?.values[0]?.[0];

/** Makes SQLite overwrite deleted data, which may be secret. Earlier versions didn't, so clean up their files once. */
function overwriteDeletedData(file: Database): void {
  file.run("PRAGMA secure_delete = ON");
  const isClean = file.exec("PRAGMA user_version")[0]?.values[0]?.[0] !== 0;
  if (!isClean) file.run("VACUUM; PRAGMA user_version = 1");
}

/** Opens a file. An unreadable one is replaced by an empty one, which the next load from the cloud fills. */
function openFile({ Database }: SqlJsStatic, bytes: ArrayBuffer | undefined): Database {
  try {
    const file = new Database(bytes && new Uint8Array(bytes));
    overwriteDeletedData(file);
    changesOf(file);
    return file;
  } catch {
    return new Database();
  }
}

/** Returns the current file, also if another tab has written it. */
async function openCurrentFile(): Promise<Database> {
  library ??= initSqlJs(config);
  const stored = await readEntry<StoredFile>(...DATABASE_FILE);
  if (!currentFile || currentFile.version !== stored?.version) {
    // Read the file while the library loads.
    const bytes = stored && (await new Blob([stored.file]).arrayBuffer().catch(() => undefined));
    const sql = await library;
    closeFile();
    currentFile = { file: openFile(sql, bytes), version: stored?.version };
  }
  return currentFile.file;
}

/** Returns the rows that a statement selects. */
function* rowsOf(prepared: SqlStatement): Generator<Row> {
  const columns = prepared.getColumnNames();
  while (prepared.step()) {
    const row: Row = {};
    prepared.get().forEach((value, index) => {
      if (value !== null) row[columns[index]] = value as string | number;
    });
    yield row;
  }
}

function select(file: Database, sql: string): Row[] {
  const prepared = file.prepare(sql);
  const rows = [...rowsOf(prepared)];
  prepared.free();
  return rows;
}

/** Stores the file. Returns false if another tab has written it since it was opened. */
async function store(file: Database): Promise<boolean> {
  const rows: KeptRows = {};
  for (const sql of keptQueries) rows[sql] = select(file, sql);
  const updated: StoredFile = { version: uuid(), file: file.export() as Uint8Array<ArrayBuffer> };
  const stored = await changeEntry<StoredFile | undefined>(
    ...DATABASE_FILE,
    (now) => (now?.version === currentFile?.version ? updated : now),
    keptQueries.size > 0 ? { [KEPT_ROWS_KEY]: { version: updated.version, rows } } : {},
  );
  if (stored === updated) currentFile = { file, version: updated.version };
  return stored === updated;
}

/** Runs one transaction. Returns its rows, or the error after which it was rolled back. */
function run(file: Database, { statements }: Transaction): Row[] | Error {
  const selected: Row[] = [];
  file.run("BEGIN");
  try {
    for (const { sql, rows = [[]], isKept } of statements) {
      if (isKept) {
        keptQueries.add(sql);
        continue;
      }
      const prepared = file.prepare(sql);
      try {
        for (const row of rows) {
          prepared.bind(row as SqlValue[]);
          for (const one of rowsOf(prepared)) selected.push(one);
        }
      } finally {
        prepared.free();
      }
    }
    file.run("COMMIT");
    return selected;
  } catch (error) {
    file.run("ROLLBACK");
    return error as Error;
  }
}

/** Runs several transactions, and then stores the file once if it has changed. */
async function runBatch(batch: Transaction[]): Promise<void> {
  const values = batch.flatMap(({ statements }) => statements.flatMap(({ rows = [] }) => rows));
  await encryptSecrets(values);
  let results: (Row[] | Error)[];
  let isDone: boolean;
  do {
    const file = await openCurrentFile();
    const before = changesOf(file);
    results = batch.map((order) => run(file, order));
    // If another tab has written the file in the meantime, repeat all transactions on its version.
    isDone = changesOf(file) === before || (await store(file));
  } while (!isDone);
  await decryptRows(results.filter(Array.isArray).flat());
  results.forEach((result, index) => {
    if (Array.isArray(result)) batch[index].ok(result);
    else batch[index].fail(result);
  });
}

async function processQueue(): Promise<void> {
  isRunning = true;
  while (queue.length > 0) {
    // Transactions that are requested while the file opens run together with the first one.
    await openCurrentFile().catch(() => {});
    const batch = queue.splice(0);
    try {
      await runBatch(batch);
    } catch (error) {
      closeFile();
      for (const { fail } of batch) fail(error);
    }
  }
  isRunning = false;
}

/** Runs a transaction after all earlier ones. Returns the rows that it selects. */
export function runTransaction(statements: Statement[]): Promise<Row[]> {
  return new Promise((ok, fail) => {
    queue.push({ statements, ok, fail });
    if (!isRunning) void processQueue();
  });
}
