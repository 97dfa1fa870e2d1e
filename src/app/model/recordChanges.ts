/** Counts how often each record was written, by key: "d:" device, "v:" virtual device, "m:" meter, "g:" gateway. */
const counts = new Map<string, number>();
const sleepers = new Map<string, Set<() => void>>();
const written = new Set<string>();

/** Key for components that show many records: its subscribers are notified of changes to any record. */
export const ANY_RECORD = "*";
let everything = 0;
let isDue = false;

/** Pause (ms) after a render for each changed record except the first, and the maximum, which still looks immediate. */
const [REST, LONGEST] = [25, 100];
/** Throttles rendering: changes before this time are rendered together. Changes of a single lamp never wait. */
let rested = 0;

function nextFrame(task: () => void): void {
  if (typeof requestAnimationFrame === "function") requestAnimationFrame(task);
  else setTimeout(task, 16);
}

function paintSoon(): void {
  isDue = true;
  const wait = Math.min(rested - performance.now(), LONGEST);
  if (wait > 0) setTimeout(nextFrame, wait, paint);
  else nextFrame(paint);
}

function paint(): void {
  isDue = false;
  const keys = [...written];
  rested = performance.now() + Math.min((keys.length - 1) * REST, LONGEST);
  written.clear();
  const woken = new Set(keys.flatMap((key) => [...(sleepers.get(key) ?? [])]));
  for (const sleeper of woken) sleeper();
}

/** Whether a change hasn't been rendered yet. */
export const isRenderScheduled = (): boolean => isDue;

/** Call this after each change to a record. The components that show it render again, usually in the next frame. */
export function notifyRecordChanged(record: string): void {
  for (const key of [record, ANY_RECORD]) {
    counts.set(key, (counts.get(key) ?? 0) + 1);
    if (!sleepers.has(key)) continue;
    written.add(key);
    if (!isDue) paintSoon();
  }
}

/** Call this after the whole model was replaced. */
export function notifyAllRecordsChanged(): void {
  everything++;
  for (const key of sleepers.keys()) notifyRecordChanged(key);
}

/** Returns a number that increases with each change to the record. */
export const recordRevision = (key: string): number => everything + (counts.get(key) ?? 0);

export function subscribeToRecord(key: string, sleeper: () => void): () => void {
  const group = sleepers.get(key) ?? new Set();
  sleepers.set(key, group.add(sleeper));
  return () => {
    group.delete(sleeper);
    if (group.size === 0 && sleepers.get(key) === group) sleepers.delete(key);
  };
}
