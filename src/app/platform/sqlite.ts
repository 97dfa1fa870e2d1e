import type { Row, Statement } from "./sqliteFile";

interface Answer {
  ok(rows: Row[]): void;
  fail(error: unknown): void;
}

let worker: Worker | undefined;
const waiting: Answer[] = [];

/** Starts SQLite in a worker, so that it never blocks the page. */
function start(): Worker {
  const own = new Worker(new URL("./sqliteWorker.ts", import.meta.url), { type: "module" });
  // Replies arrive in the order of the requests.
  own.onmessage = ({ data }: MessageEvent<Row[] | string>) => {
    const answer = waiting.shift();
    if (typeof data === "string") answer?.fail(data);
    else answer?.ok(data);
  };
  own.onerror = ({ message }) => {
    end();
    for (const { fail } of waiting.splice(0)) fail(message);
  };
  return own;
}

function end(): void {
  worker?.terminate();
  worker = undefined;
}

/** Runs a transaction after all earlier ones. Returns the rows that it selects. */
export async function transact(statements: Statement[]): Promise<Row[]> {
  worker ??= start();
  worker.postMessage(statements);
  return new Promise((ok, fail) => waiting.push({ ok, fail }));
}

/** Frees the database's memory after all pending transactions. */
export async function closeSqlite(): Promise<void> {
  if (worker) await transact([]);
  if (waiting.length === 0) end();
}
