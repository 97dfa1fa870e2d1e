import type { Row, Statement } from "./sqliteFile";

interface Callbacks {
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

let worker: Worker | undefined;
const pending: Callbacks[] = [];

/** Starts SQLite in a worker, so that it never blocks the page. */
function start(): Worker {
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
  worker ??= start();
  worker.postMessage(statements);
  return new Promise((ok, fail) => pending.push({ ok, fail }));
}

/** Frees the database's memory after all pending transactions. */
export async function closeSqlite(): Promise<void> {
  if (worker) await runTransaction([]);
  if (pending.length === 0) end();
}
