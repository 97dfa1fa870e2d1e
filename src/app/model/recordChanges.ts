/** Counts how often each record was written, by key: "d:" device, "v:" virtual device, "m:" meter, "g:" gateway. */
const counts = new Map<string, number>();
const subscribers = new Map<string, Set<() => void>>();
const changedKeys = new Set<string>();

/** Key for components that show many records: its subscribers are notified of changes to any record. */
export const ANY_RECORD = "*";
let fullChanges = 0;
let isScheduled = false;

/** Pause (ms) after a render for each changed record except the first, and the maximum, which still looks immediate. */
const [PAUSE_PER_RECORD_MS, MAX_PAUSE_MS] = [25, 100];
/** Throttles rendering: changes before this time are rendered together. Changes of a single lamp never wait. */
let nextRenderAt = 0;

function nextFrame(task: () => void): void {
  if (typeof requestAnimationFrame === "function") requestAnimationFrame(task);
  else setTimeout(task, 16);
}

function scheduleRender(): void {
  isScheduled = true;
  const wait = Math.min(nextRenderAt - performance.now(), MAX_PAUSE_MS);
  if (wait > 0) setTimeout(nextFrame, wait, render);
  else nextFrame(render);
}

function render(): void {
  isScheduled = false;
  const keys = [...changedKeys];
  nextRenderAt = performance.now() + Math.min((keys.length - 1) * PAUSE_PER_RECORD_MS, MAX_PAUSE_MS);
  changedKeys.clear();
  const toNotify = new Set(keys.flatMap((key) => [...(subscribers.get(key) ?? [])]));
  for (const subscriber of toNotify) subscriber();
}

/** Whether a change hasn't been rendered yet. */
export const isRenderScheduled = (): boolean => isScheduled;

/** Call this after each change to a record. The components that show it render again, usually in the next frame. */
export function notifyRecordChanged(record: string): void {
  for (const key of [record, ANY_RECORD]) {
    counts.set(key, (counts.get(key) ?? 0) + 1);
    if (!subscribers.has(key)) continue;
    changedKeys.add(key);
    if (!isScheduled) scheduleRender();
  }
}

/** Call this after the whole model was replaced. */
export function notifyAllRecordsChanged(): void {
  fullChanges++;
  for (const key of subscribers.keys()) notifyRecordChanged(key);
}

/** Returns a number that increases with each change to the record. */
export const recordRevision = (key: string): number => fullChanges + (counts.get(key) ?? 0);

export function subscribeToRecord(key: string, subscriber: () => void): () => void {
  const group = subscribers.get(key) ?? new Set();
  subscribers.set(key, group.add(subscriber));
  return () => {
    group.delete(subscriber);
    if (group.size === 0 && subscribers.get(key) === group) subscribers.delete(key);
  };
}
