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

interface Order {
  statements: Statement[];
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

/** The database file as stored in IndexedDB. Each write gives it a new version. */
interface Kept {
  version: string;
  /** Earlier versions of the app stored a Blob, which some browsers reject in a private tab. */
  file: Uint8Array<ArrayBuffer> | Blob;
}

const FILE = ["settings", "modelDB"] as const;
const IV_LENGTH = 12;

let config: SqlJsConfig | undefined;
let library: Promise<SqlJsStatic> | undefined;
let open: { file: Database; version?: string } | undefined;
const orders: Order[] = [];
let isWorking = false;

/** Sets where the library finds its code. By default, it is next to the library. */
export function setSqlConfig(own: SqlJsConfig): void {
  config = own;
}

function forget(): void {
  open?.file.close();
  open = undefined;
}

/** Returns a number that increases with each change of the file. */
const changesOf = (file: Database): unknown =>
  file.exec("SELECT total_changes() + schema_version FROM pragma_schema_version")[0]?.values[0]?.[0];

/** Makes SQLite overwrite deleted data, which may be secret. Earlier versions didn't, so clean up their files once. */
function leaveNoTraces(file: Database): void {
  file.run("PRAGMA secure_delete = ON");
  const isClean = file.exec("PRAGMA user_version")[0]?.values[0]?.[0] !== 0;
  if (!isClean) file.run("VACUUM; PRAGMA user_version = 1");
}

/** Opens a file. An unreadable one is replaced by an empty one, which the next load from the cloud fills. */
function openFile({ Database }: SqlJsStatic, bytes: ArrayBuffer | undefined): Database {
  try {
    const file = new Database(bytes && new Uint8Array(bytes));
    leaveNoTraces(file);
    changesOf(file);
    return file;
  } catch {
    return new Database();
  }
}

/** Returns the current file, also if another tab has written it. */
async function latest(): Promise<Database> {
  library ??= initSqlJs(config);
  const kept = await readEntry<Kept>(...FILE);
  if (!open || open.version !== kept?.version) {
    // Read the file while the library loads.
    const bytes = kept && (await new Blob([kept.file]).arrayBuffer().catch(() => undefined));
    const sql = await library;
    forget();
    open = { file: openFile(sql, bytes), version: kept?.version };
  }
  return open.file;
}

/** Stores the file. Returns false if another tab has written it since it was opened. */
async function store(file: Database): Promise<boolean> {
  const next: Kept = { version: uuid(), file: file.export() as Uint8Array<ArrayBuffer> };
  const stored = await changeEntry<Kept | undefined>(...FILE, (now) => (now?.version === open?.version ? next : now));
  if (stored === next) open = { file, version: next.version };
  return stored === next;
}

/** Returns the rows that a statement selects. */
function* rowsOf(prepared: SqlStatement): Generator<Row> {
  const columns = prepared.getColumnNames();
  while (prepared.step()) {
    const row: Row = {};
    prepared.get().forEach((value, place) => {
      if (value !== null) row[columns[place]] = value as string | number;
    });
    yield row;
  }
}

/** Runs one transaction. Returns its rows, or the error after which it was rolled back. */
function run(file: Database, { statements }: Order): Row[] | Error {
  const found: Row[] = [];
  file.run("BEGIN");
  try {
    for (const { sql, rows = [[]] } of statements) {
      const prepared = file.prepare(sql);
      try {
        for (const row of rows) {
          prepared.bind(row as SqlValue[]);
          for (const one of rowsOf(prepared)) found.push(one);
        }
      } finally {
        prepared.free();
      }
    }
    file.run("COMMIT");
    return found;
  } catch (error) {
    file.run("ROLLBACK");
    return error as Error;
  }
}

/** Replaces the values that match `isMeant` by the results of `turn`, in place. */
async function exchange<T>(
  records: Fields[],
  isMeant: (value: unknown) => value is T,
  turn: (key: CryptoKey, value: T) => Promise<SqlValue>,
): Promise<void> {
  const places = records.flatMap((record) =>
    Object.keys(record)
      .filter((name) => isMeant(record[name]))
      .map((name) => ({ record, name })),
  );
  if (places.length === 0) return;
  const key = await getOrCreateSecretKey();
  await Promise.all(
    places.map(async ({ record, name }) => {
      record[name] = await turn(key, record[name]);
    }),
  );
}

// Only encrypted strings are stored as bytes.
const isSealed = (value: unknown): value is Uint8Array<ArrayBuffer> => value instanceof Uint8Array;
const isSecret = (value: unknown): value is Secret => typeof value === "object" && value !== null && "secret" in value;

async function encrypt(key: CryptoKey, { secret }: Secret): Promise<Uint8Array> {
  const { iv, data } = await encryptText(key, secret);
  return new Uint8Array([...iv, ...new Uint8Array(data)]);
}

const decrypt = (key: CryptoKey, bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  decryptText(key, { iv: bytes.slice(0, IV_LENGTH), data: bytes.slice(IV_LENGTH).buffer });

/** Runs several transactions, and then stores the file once if it has changed. */
async function carryOut(burst: Order[]): Promise<void> {
  const values = burst.flatMap(({ statements }) => statements.flatMap(({ rows = [] }) => rows));
  await exchange(values, isSecret, encrypt);
  let results: (Row[] | Error)[];
  let isDone: boolean;
  do {
    const file = await latest();
    const before = changesOf(file);
    results = burst.map((order) => run(file, order));
    // If another tab has written the file in the meantime, repeat all transactions on its version.
    isDone = changesOf(file) === before || (await store(file));
  } while (!isDone);
  await exchange(results.filter(Array.isArray).flat(), isSealed, decrypt);
  results.forEach((result, place) => {
    if (Array.isArray(result)) burst[place].ok(result);
    else burst[place].fail(result);
  });
}

async function work(): Promise<void> {
  isWorking = true;
  while (orders.length > 0) {
    // Transactions that are requested while the file opens run together with the first one.
    await latest().catch(() => {});
    const burst = orders.splice(0);
    try {
      await carryOut(burst);
    } catch (error) {
      forget();
      for (const { fail } of burst) fail(error);
    }
  }
  isWorking = false;
}

/** Runs a transaction after all earlier ones. Returns the rows that it selects. */
export function transact(statements: Statement[]): Promise<Row[]> {
  return new Promise((ok, fail) => {
    orders.push({ statements, ok, fail });
    if (!isWorking) void work();
  });
}
