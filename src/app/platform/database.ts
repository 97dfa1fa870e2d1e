/** Add a store in a new database: upgrading an existing one blocks until all other tabs have closed. */
const DATABASES = { home: ["settings", "secrets", "keys"], album: ["shots"] } as const;
type Name = keyof typeof DATABASES;
type Box = (typeof DATABASES)[Name][number];

const opened: Partial<Record<Name, Promise<IDBDatabase>>> = {};

function open(box: Box): Promise<IDBDatabase> {
  const name = box === "shots" ? "album" : "home";
  /** Makes the next call open the database again. */
  const forget = () => {
    delete opened[name];
  };
  opened[name] ??= new Promise((done, fail) => {
    const request = indexedDB.open(name, 1);
    request.onupgradeneeded = () => {
      for (const each of DATABASES[name]) request.result.createObjectStore(each);
    };
    request.onsuccess = () => {
      // The browser may close the database, for example when it clears its data.
      request.result.onclose = forget;
      done(request.result);
    };
    request.onerror = () => {
      forget();
      fail(request.error);
    };
  });
  return opened[name];
}

const ended = (task: Promise<unknown>): Promise<unknown> => task.catch(() => {});

let last: Promise<unknown> = Promise.resolve();
let lastChange = last;

/** Runs tasks one after the other, in the order of the calls. They finish in the same order. */
export function enqueueWrite<T>(task: () => Promise<T>): Promise<T> {
  const turn = last.then(task);
  last = ended(turn);
  lastChange = last;
  return turn;
}

/** Like `enqueueWrite`, for tasks that only read: they run at the same time, but still finish in order. */
export function enqueueRead<T>(task: () => Promise<T>): Promise<T> {
  const reading = lastChange.then(task);
  const turn = Promise.all([reading, last]).then(([answer]) => answer);
  last = Promise.all([last, ended(reading)]);
  return turn;
}

async function run<T>(box: Box, mode: IDBTransactionMode, ask: (store: IDBObjectStore) => IDBRequest): Promise<T> {
  const database = await open(box);
  return new Promise((done, fail) => {
    const transaction = database.transaction(box, mode);
    const request = ask(transaction.objectStore(box));
    transaction.oncomplete = () => done(request.result as T);
    transaction.onabort = () => fail(transaction.error);
  });
}

export const readEntry = <T>(box: Box, key: string): Promise<T | undefined> =>
  run(box, "readonly", (store) => store.get(key));

/** Returns all entries whose keys start with `start`, in the order of their keys. */
export const readEntries = <T>(box: Box, start: string): Promise<T[]> =>
  run(box, "readonly", (store) => store.getAll(IDBKeyRange.bound(start, `${start}\uffff`)));

export const writeEntry = (box: Box, key: string, value: unknown): Promise<void> =>
  run(box, "readwrite", (store) => store.put(value, key));

export const deleteEntry = (box: Box, key: string): Promise<void> =>
  run(box, "readwrite", (store) => store.delete(key));

/** Reads, changes and writes an entry in one transaction, which blocks other tabs, too. Returns the resulting entry. */
export async function changeEntry<T>(box: Box, key: string, change: (now: T | undefined) => T): Promise<T> {
  const database = await open(box);
  return new Promise((done, fail) => {
    const transaction = database.transaction(box, "readwrite");
    const store = transaction.objectStore(box);
    const request = store.get(key);
    let next: T;
    request.onsuccess = () => {
      next = change(request.result);
      if (next !== request.result) store.put(next, key);
    };
    transaction.oncomplete = () => done(next);
    transaction.onabort = () => fail(transaction.error);
  });
}
