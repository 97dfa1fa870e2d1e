/** Counts how often each record was written, by key: "d:" device, "v:" virtual device, "m:" meter, "g:" gateway. */
const counts = new Map<string, number>();
const sleepers = new Map<string, Set<() => void>>();
const written = new Set<string>();

/** The key of what shows something of many records: it is woken whichever was written. */
export const ANY_RECORD = "*";
let everything = 0;
let isDue = false;

/** The rest (ms) after a paint for each record beyond the first, and the longest, which still looks like at once. */
const [REST, LONGEST] = [25, 100];
/** Until then what comes is gathered: one lamp never waits, and a flood of reports is drawn together. */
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

/** Whether something written is still to be painted. */
export const isRenderScheduled = (): boolean => isDue;

/** Whoever writes a record says so here; what shows it repaints, as a rule with the next frame. */
export function notifyRecordChanged(record: string): void {
  for (const key of [record, ANY_RECORD]) {
    counts.set(key, (counts.get(key) ?? 0) + 1);
    if (!sleepers.has(key)) continue;
    written.add(key);
    if (!isDue) paintSoon();
  }
}

/** After the whole model was replaced. */
export function notifyAllRecordsChanged(): void {
  everything++;
  for (const key of sleepers.keys()) notifyRecordChanged(key);
}

/** Grows with every write of the record. */
export const recordRevision = (key: string): number => everything + (counts.get(key) ?? 0);

export function subscribeToRecord(key: string, sleeper: () => void): () => void {
  const group = sleepers.get(key) ?? new Set();
  sleepers.set(key, group.add(sleeper));
  return () => {
    group.delete(sleeper);
    if (group.size === 0 && sleepers.get(key) === group) sleepers.delete(key);
  };
}
