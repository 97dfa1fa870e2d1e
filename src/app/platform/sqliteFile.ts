import initSqlJs, {
  type Database,
  type SqlJsConfig,
  type SqlJsStatic,
  type Statement as SqlStatement,
  type SqlValue,
} from "sql.js";
import type { Fields } from "#app/base/records";
import { uuid } from "#app/base/uuid";
import { changeEntry, readEntry } from "./database";
import { decryptText, encryptText, getOrCreateSecretKey } from "./encryption";

/** A string that is stored encrypted. Queries return it decrypted. */
interface Secret {
  secret: string;
}
export type Value = SqlValue | Secret;

/** Executed once for each row of values, or once if there are none. */
export interface Statement {
  sql: string;
  rows?: Value[][];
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

const FILE = ["settings", "modelDB"] as const;
const IV_LENGTH = 12;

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
  const stored = await readEntry<StoredFile>(...FILE);
  if (!currentFile || currentFile.version !== stored?.version) {
    // Read the file while the library loads.
    const bytes = stored && (await new Blob([stored.file]).arrayBuffer().catch(() => undefined));
    const sql = await library;
    closeFile();
    currentFile = { file: openFile(sql, bytes), version: stored?.version };
  }
  return currentFile.file;
}

/** Stores the file. Returns false if another tab has written it since it was opened. */
async function store(file: Database): Promise<boolean> {
  const updated: StoredFile = { version: uuid(), file: file.export() as Uint8Array<ArrayBuffer> };
  const stored = await changeEntry<StoredFile | undefined>(...FILE, (now) =>
    now?.version === currentFile?.version ? updated : now,
  );
  if (stored === updated) currentFile = { file, version: updated.version };
  return stored === updated;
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

/** Runs one transaction. Returns its rows, or the error after which it was rolled back. */
function run(file: Database, { statements }: Transaction): Row[] | Error {
  const selected: Row[] = [];
  file.run("BEGIN");
  try {
    for (const { sql, rows = [[]] } of statements) {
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

/** Replaces the values that match `isMatch` by the results of `convert`, in place. */
async function replaceValues<T>(
  records: Fields[],
  isMatch: (value: unknown) => value is T,
  convert: (key: CryptoKey, value: T) => Promise<SqlValue>,
): Promise<void> {
  const matches = records.flatMap((record) =>
    Object.keys(record)
      .filter((name) => isMatch(record[name]))
      .map((name) => ({ record, name })),
  );
  if (matches.length === 0) return;
  const key = await getOrCreateSecretKey();
  await Promise.all(
    matches.map(async ({ record, name }) => {
      record[name] = await convert(key, record[name]);
    }),
  );
}

// Only encrypted strings are stored as bytes.
const isEncrypted = (value: unknown): value is Uint8Array<ArrayBuffer> => value instanceof Uint8Array;
const isSecret = (value: unknown): value is Secret => typeof value === "object" && value !== null && "secret" in value;

async function encrypt(key: CryptoKey, { secret }: Secret): Promise<Uint8Array> {
  const { iv, data } = await encryptText(key, secret);
  return new Uint8Array([...iv, ...new Uint8Array(data)]);
}

const decrypt = (key: CryptoKey, bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  decryptText(key, { iv: bytes.slice(0, IV_LENGTH), data: bytes.slice(IV_LENGTH).buffer });

/** Runs several transactions, and then stores the file once if it has changed. */
async function runBatch(batch: Transaction[]): Promise<void> {
  const values = batch.flatMap(({ statements }) => statements.flatMap(({ rows = [] }) => rows));
  await replaceValues(values, isSecret, encrypt);
  let results: (Row[] | Error)[];
  let isDone: boolean;
  do {
    const file = await openCurrentFile();
    const before = changesOf(file);
    results = batch.map((order) => run(file, order));
    // If another tab has written the file in the meantime, repeat all transactions on its version.
    isDone = changesOf(file) === before || (await store(file));
  } while (!isDone);
  await replaceValues(results.filter(Array.isArray).flat(), isEncrypted, decrypt);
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
