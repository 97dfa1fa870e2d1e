/** Counts how often each record was written, by key: "d:" device, "v:" virtual device, "m:" meter, "g:" gateway. */
const counts = new Map<string, number>();
const sleepers = new Map<string, Set<() => void>>();
const written = new Set<string>();

/** The key of what shows something of many records: it is woken whichever was written. */
export const ANY_RECORD = "*";
let everything = 0;
let frame = 0;

const nextFrame = (task: () => void): number =>
  typeof requestAnimationFrame === "function" ? requestAnimationFrame(task) : Number(setTimeout(task, 16));

function paint(): void {
  frame = 0;
  const keys = [...written];
  written.clear();
  const woken = new Set(keys.flatMap((key) => [...(sleepers.get(key) ?? [])]));
  for (const sleeper of woken) sleeper();
}

/** Whoever writes a record says so here; what shows it repaints with the next frame. */
export function wake(record: string): void {
  for (const key of [record, ANY_RECORD]) {
    counts.set(key, (counts.get(key) ?? 0) + 1);
    if (!sleepers.has(key)) continue;
    written.add(key);
    if (!frame) frame = nextFrame(paint);
  }
}

/** After the whole model was replaced. */
export function wakeAll(): void {
  everything++;
  for (const key of sleepers.keys()) wake(key);
}

/** Grows with every write of the record. */
export const writesOf = (key: string): number => everything + (counts.get(key) ?? 0);

export function sleepUntil(key: string, sleeper: () => void): () => void {
  const group = sleepers.get(key) ?? new Set();
  sleepers.set(key, group.add(sleeper));
  return () => {
    group.delete(sleeper);
    if (group.size === 0 && sleepers.get(key) === group) sleepers.delete(key);
  };
}
