/** Add a store in a new database: upgrading an existing one blocks until all other tabs have closed. */
const DATABASES = { home: ["settings", "secrets", "keys"], album: ["shots"] } as const;
type Name = keyof typeof DATABASES;
type StoreName = (typeof DATABASES)[Name][number];

const databases: Partial<Record<Name, Promise<IDBDatabase>>> = {};

function open(storeName: StoreName): Promise<IDBDatabase> {
  const name = storeName === "shots" ? "album" : "home";
  /** Makes the next call open the database again. */
  const forget = () => {
    delete databases[name];
  };
  databases[name] ??= new Promise((done, fail) => {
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
  return databases[name];
}

const settled = (task: Promise<unknown>): Promise<unknown> => task.catch(() => {});

let lastTask: Promise<unknown> = Promise.resolve();
let lastWrite = lastTask;

/** Runs tasks one after the other, in the order of the calls. They finish in the same order. */
export function enqueueWrite<T>(task: () => Promise<T>): Promise<T> {
  const result = lastTask.then(task);
  lastTask = settled(result);
  lastWrite = lastTask;
  return result;
}

/** Like `enqueueWrite`, for tasks that only read: they run at the same time, but still finish in order. */
export function enqueueRead<T>(task: () => Promise<T>): Promise<T> {
  const reading = lastWrite.then(task);
  const result = Promise.all([reading, lastTask]).then(([value]) => value);
  lastTask = Promise.all([lastTask, settled(reading)]);
  return result;
}

async function run<T>(
  storeName: StoreName,
  mode: IDBTransactionMode,
  createRequest: (store: IDBObjectStore) => IDBRequest,
): Promise<T> {
  const database = await open(storeName);
  return new Promise((done, fail) => {
    const transaction = database.transaction(storeName, mode);
    const request = createRequest(transaction.objectStore(storeName));
    transaction.oncomplete = () => done(request.result as T);
    transaction.onabort = () => fail(transaction.error);
  });
}

export const readEntry = <T>(storeName: StoreName, key: string): Promise<T | undefined> =>
  run(storeName, "readonly", (store) => store.get(key));

/** Returns all entries whose keys start with `start`, in the order of their keys. */
export const readEntries = <T>(storeName: StoreName, start: string): Promise<T[]> =>
  run(storeName, "readonly", (store) => store.getAll(IDBKeyRange.bound(start, `${start}\uffff`)));

export const writeEntry = (storeName: StoreName, key: string, value: unknown): Promise<void> =>
  run(storeName, "readwrite", (store) => store.put(value, key));

export const deleteEntry = (storeName: StoreName, key: string): Promise<void> =>
  run(storeName, "readwrite", (store) => store.delete(key));

/**
 * Reads, changes and writes an entry in one transaction, which blocks other tabs, too. If the entry changes, `others` are
 * written in the same transaction, by their keys. Returns the resulting entry.
 */
export async function changeEntry<T>(
  storeName: StoreName,
  key: string,
  change: (current: T | undefined) => T,
  others: Record<string, unknown> = {},
): Promise<T> {
  const database = await open(storeName);
  return new Promise((done, fail) => {
    const transaction = database.transaction(storeName, "readwrite");
    const store = transaction.objectStore(storeName);
    const request = store.get(key);
    let updated: T;
    request.onsuccess = () => {
      updated = change(request.result);
      if (updated === request.result) return;
      store.put(updated, key);
      for (const [name, value] of Object.entries(others)) store.put(value, name);
    };
    transaction.oncomplete = () => done(updated);
    transaction.onabort = () => fail(transaction.error);
  });
}
