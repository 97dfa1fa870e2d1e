export interface ShownAlarm {
  title: string;
  content: string;
  /** Come back to the app when it is tapped. */
  extras: unknown;
}

let shown: readonly ShownAlarm[] = [];
const watchers = new Set<() => void>();

function show(next: readonly ShownAlarm[]): void {
  shown = next;
  for (const watcher of [...watchers]) watcher();
}

const sameText = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** The alarms that the app itself shows until the user touches them, the oldest first. */
export const shownAlarms = {
  now: () => shown,
  watch(watcher: () => void): () => void {
    watchers.add(watcher);
    return () => watchers.delete(watcher);
  },
  /** What can still be read isn't written twice. */
  add(alarm: ShownAlarm): void {
    if (!shown.some((other) => sameText(other, alarm))) show([...shown, alarm]);
  },
  /** Takes away all that lead to the same page, where they are seen together. */
  open: (extras: unknown): void => show(shown.filter((alarm) => !sameText(alarm.extras, extras))),
  remove: (alarm: ShownAlarm): void => show(shown.filter((other) => other !== alarm)),
  clear: (): void => show([]),
};
