import { type KeptRows, readKeptRows } from "./keptRows";
import type { Row, Statement } from "./sqliteFile";

interface Callbacks {
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

let worker: Worker | undefined;
const pending: Callbacks[] = [];

/** How long preloaded rows are valid (ms): another tab may change the file. */
const PRELOADED_MS = 10_000;
/** Rows for the first queries, until this page starts SQLite. */
let preloaded: Promise<KeptRows | undefined> | undefined;

function forgetRows(): void {
  preloaded = undefined;
}

/** Reads the rows that were stored with the file. Returns whether there are any. */
export async function preloadRows(): Promise<boolean> {
  preloaded = readKeptRows().catch(() => undefined);
  setTimeout(forgetRows, PRELOADED_MS);
  return (await preloaded) !== undefined;
}

/** Starts SQLite in a worker, so that it never blocks the page. */
function start(): Worker {
  forgetRows();
  const newWorker = new Worker(new URL("./sqliteWorker.ts", import.meta.url), { type: "module" });
  // Replies arrive in the order of the requests.
  newWorker.onmessage = ({ data }: MessageEvent<Row[] | string>) => {
    const callbacks = pending.shift();
    if (typeof data === "string") callbacks?.fail(data);
    else callbacks?.ok(data);
  };
  newWorker.onerror = ({ message }) => {
    end();
    for (const { fail } of pending.splice(0)) fail(message);
  };
  return newWorker;
}

function end(): void {
  worker?.terminate();
  worker = undefined;
}

/** Runs a transaction after all earlier ones. Returns the rows that it selects. */
export async function runTransaction(statements: Statement[]): Promise<Row[]> {
  if (preloaded) {
    const rows = await preloaded;
    const [query] = statements;
    // An earlier request may have started SQLite since.
    if (rows && !worker && query && statements.length === 1) {
      const result = rows[query.sql];
      // The caller may change them.
      delete rows[query.sql];
      if (result) return result;
    }
  }
  worker ??= start();
  worker.postMessage(statements);
  return new Promise((ok, fail) => pending.push({ ok, fail }));
}

/** Frees the database's memory after all pending transactions. */
export async function closeSqlite(): Promise<void> {
  if (worker) await runTransaction([]);
  if (pending.length === 0) end();
}
