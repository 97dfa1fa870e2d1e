import { storedPushes } from "./storedPushes";

export interface ShownAlarm {
  title: string;
  content: string;
  /** Returned to the app when the user taps the alarm. */
  extras: unknown;
  /** When it was sent (ms). Alarms that an older version of the app has stored have none. */
  time?: number;
}

let shown: readonly ShownAlarm[] = [];
const listeners = new Set<() => void>();

function show(next: readonly ShownAlarm[]): void {
  shown = next;
  for (const listener of [...listeners]) listener();
}

/** Whether an alarm is the other one, or repeats it later. */
const repeats = (alarm: ShownAlarm, other: ShownAlarm): boolean =>
  alarm.title === other.title && alarm.content === other.content && (alarm.time ?? 0) >= (other.time ?? 0);

/** Returns the alarms that none of the others repeats. */
const without = (alarms: readonly ShownAlarm[], others: readonly ShownAlarm[]): ShownAlarm[] =>
  alarms.filter((alarm) => !others.some((other) => repeats(other, alarm)));

/** Changes the alarms on screen and the stored ones: another tab may have stored alarms that this one hasn't received. */
function change(update: (alarms: readonly ShownAlarm[]) => ShownAlarm[]): void {
  show(update(shown));
  storedPushes.update(({ alarms }) => ({ alarms: update(alarms) }));
}

/** The alarms that the user hasn't read or closed yet, the oldest first. They survive a reload. */
export const shownAlarms = {
  now: () => shown,
  watch(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  /** Adds an alarm as the newest. A repeated alarm replaces the earlier one. */
  add: (alarm: ShownAlarm): void => change((alarms) => [...without(alarms, [alarm]), alarm]),
  /** Removes alarms, but not those that have been repeated since. */
  remove(alarms: readonly ShownAlarm[]): void {
    if (alarms.length > 0) change((current) => without(current, alarms));
  },
  /** Shows the stored alarms, which all tabs share. */
  restore: (alarms: readonly ShownAlarm[]): void => show(alarms),
  /** Hides all alarms; the stored list stays. */
  clear: (): void => show([]),
};
