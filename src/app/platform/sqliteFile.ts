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

/** A text that is stored encrypted; it comes back as a plain one. */
interface Secret {
  secret: string;
}
export type Value = SqlValue | Secret;

/** Carried out once with each row of values, or once when there are none. */
export interface Statement {
  sql: string;
  rows?: Value[][];
}
/** Without the columns that hold nothing. */
export type Row = Record<string, string | number>;

interface Order {
  statements: Statement[];
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

/** The file as the browser's database keeps it; every writing gives it a new version. */
interface Kept {
  version: string;
  /** A browser may refuse to keep a Blob in a private tab; an earlier version did keep one. */
  file: Uint8Array<ArrayBuffer> | Blob;
}

const FILE = ["settings", "modelDB"] as const;
const IV_LENGTH = 12;

let config: SqlJsConfig | undefined;
let library: Promise<SqlJsStatic> | undefined;
let open: { file: Database; version?: string } | undefined;
const orders: Order[] = [];
let isWorking = false;

/** Where the library finds its code, when that is not beside it. */
export function setSqlConfig(own: SqlJsConfig): void {
  config = own;
}

function forget(): void {
  open?.file.close();
  open = undefined;
}

/** Grows with whatever changes the file. */
const changesOf = (file: Database): unknown =>
  file.exec("SELECT total_changes() + schema_version FROM pragma_schema_version")[0]?.values[0]?.[0];

/** What is deleted or replaced may have been a secret. An earlier version left it lying in the file. */
function leaveNoTraces(file: Database): void {
  file.run("PRAGMA secure_delete = ON");
  const isClean = file.exec("PRAGMA user_version")[0]?.values[0]?.[0] !== 0;
  if (!isClean) file.run("VACUUM; PRAGMA user_version = 1");
}

/** A file that can't be read counts as none: the next load from the cloud fills it again. */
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

/** The file as it stands, whichever tab wrote it last. */
async function latest(): Promise<Database> {
  library ??= initSqlJs(config);
  const kept = await readEntry<Kept>(...FILE);
  if (!open || open.version !== kept?.version) {
    // The library loads meanwhile.
    const bytes = kept && (await new Blob([kept.file]).arrayBuffer().catch(() => undefined));
    const sql = await library;
    forget();
    open = { file: openFile(sql, bytes), version: kept?.version };
  }
  return open.file;
}

/** Stores the file; false when another tab has written it since it was opened. */
async function store(file: Database): Promise<boolean> {
  const next: Kept = { version: uuid(), file: file.export() as Uint8Array<ArrayBuffer> };
  const stored = await changeEntry<Kept | undefined>(...FILE, (now) => (now?.version === open?.version ? next : now));
  if (stored === next) open = { file, version: next.version };
  return stored === next;
}

/** The rows that a statement selects. */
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

/** One transaction: its rows, or why nothing of it was done. */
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

/** Exchanges in place what `turn` is for. */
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

// Only encrypted texts are stored as bytes.
const isSealed = (value: unknown): value is Uint8Array<ArrayBuffer> => value instanceof Uint8Array;
const isSecret = (value: unknown): value is Secret => typeof value === "object" && value !== null && "secret" in value;

async function encrypt(key: CryptoKey, { secret }: Secret): Promise<Uint8Array> {
  const { iv, data } = await encryptText(key, secret);
  return new Uint8Array([...iv, ...new Uint8Array(data)]);
}

const decrypt = (key: CryptoKey, bytes: Uint8Array<ArrayBuffer>): Promise<string> =>
  decryptText(key, { iv: bytes.slice(0, IV_LENGTH), data: bytes.slice(IV_LENGTH).buffer });

/** Carries out a burst of transactions and stores the file once, if it has changed. */
async function carryOut(burst: Order[]): Promise<void> {
  const values = burst.flatMap(({ statements }) => statements.flatMap(({ rows = [] }) => rows));
  await exchange(values, isSecret, encrypt);
  let results: (Row[] | Error)[];
  let isDone: boolean;
  do {
    const file = await latest();
    const before = changesOf(file);
    results = burst.map((order) => run(file, order));
    // When another tab was faster, everything is done once more on what it wrote.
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
    // What is requested while the file opens comes along.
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

/** Runs a transaction after all that were requested before it, and gives the rows that it selects. */
export function transact(statements: Statement[]): Promise<Row[]> {
  return new Promise((ok, fail) => {
    orders.push({ statements, ok, fail });
    if (!isWorking) void work();
  });
}
