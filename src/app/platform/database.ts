/** A new box comes in a database of its own: to change one that exists, all other tabs would have to close. */
const DATABASES = { home: ["settings", "secrets", "keys"], album: ["shots"] } as const;
type Name = keyof typeof DATABASES;
type Box = (typeof DATABASES)[Name][number];

const opened: Partial<Record<Name, Promise<IDBDatabase>>> = {};

function open(box: Box): Promise<IDBDatabase> {
  const name = box === "shots" ? "album" : "home";
  /** The next call opens it anew. */
  const forget = () => {
    delete opened[name];
  };
  opened[name] ??= new Promise((done, fail) => {
    const request = indexedDB.open(name, 1);
    request.onupgradeneeded = () => {
      for (const each of DATABASES[name]) request.result.createObjectStore(each);
    };
    request.onsuccess = () => {
      // The browser may close it, for instance when it clears its data.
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

/** Runs tasks one after the other in the order they were asked for, so answers come in that order too. */
export function enqueueWrite<T>(task: () => Promise<T>): Promise<T> {
  const turn = last.then(task);
  last = ended(turn);
  lastChange = last;
  return turn;
}

/** The same for tasks that only read: they don't wait for each other, but are answered in turn. */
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

/** All whose keys begin so, in the order of their keys. */
export const readEntries = <T>(box: Box, start: string): Promise<T[]> =>
  run(box, "readonly", (store) => store.getAll(IDBKeyRange.bound(start, `${start}\uffff`)));

export const writeEntry = (box: Box, key: string, value: unknown): Promise<void> =>
  run(box, "readwrite", (store) => store.put(value, key));

export const deleteEntry = (box: Box, key: string): Promise<void> =>
  run(box, "readwrite", (store) => store.delete(key));

/** Writes what `change` makes of an entry. Nobody gets in between, not even another tab. Gives what stands there afterwards. */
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
