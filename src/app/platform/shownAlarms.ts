import { isRecord } from "#app/base/parseJson";
import { storedPushes } from "./storedPushes";

export interface ShownAlarm {
  title: string;
  content: string;
  /** Returned to the app when the user taps the alarm. */
  extras: unknown;
}

let shown: readonly ShownAlarm[] = [];
/** Alarms whose page was opened to read them. They stay stored until that page has listed them. */
let opened: readonly ShownAlarm[] = [];
/** The alarm that arrived last. Its card may have been open before. */
let newest: ShownAlarm | undefined;
const listeners = new Set<() => void>();

function show(next: readonly ShownAlarm[]): void {
  shown = next;
  for (const listener of [...listeners]) listener();
}

const sameText = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** The type in the extras decides which page an alarm opens. `null`, or no type, is the message center. */
const typeOf = (extras: unknown): unknown => (isRecord(extras) ? (extras["type"] ?? null) : null);

/** Returns the alarms that aren't in the other list. */
const without = (alarms: readonly ShownAlarm[], others: readonly ShownAlarm[]): ShownAlarm[] =>
  alarms.filter((alarm) => !others.some((other) => sameText(other, alarm)));

/** Removes only these from the stored list: another tab may have added alarms that this one hasn't received. */
function forget(touched: readonly ShownAlarm[]): void {
  if (touched.length > 0) storedPushes.update(({ alarms }) => ({ alarms: without(alarms, touched) }));
}

/** The alarms that the app itself shows until the user touches them, the oldest first. They survive a reload. */
export const shownAlarms = {
  now: () => shown,
  newest: (): ShownAlarm | undefined => shown.find((alarm) => alarm === newest) ?? shown.at(-1),
  watch(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  /** Shows an alarm. The same alarm isn't added again while it is still open. */
  add(alarm: ShownAlarm): void {
    const open = shown.find((other) => sameText(other, alarm));
    newest = open ?? alarm;
    show(open ? [...shown] : [...shown, alarm]);
    if (!open) storedPushes.update(({ alarms }) => ({ alarms: [...without(alarms, [alarm]), alarm] }));
  },
  /** Shows the alarms that were stored before the app was opened. */
  restore: (alarms: readonly ShownAlarm[]): void => show([...without(alarms, shown), ...shown]),
  /** Closes the cards of all alarms that open the same page, where the user reads them together. */
  open(extras: unknown): void {
    const chosen = shown.filter((alarm) => typeOf(alarm.extras) === typeOf(extras));
    opened = [...opened, ...chosen];
    if (chosen.length > 0) show(without(shown, chosen));
  },
  /** Called when the page has listed the opened alarms. */
  confirmOpened(): void {
    forget(opened);
    opened = [];
  },
  /** Called when the page couldn't list them: their cards return, because nothing else contains their texts. */
  restoreOpened(): void {
    const alarms = opened;
    opened = [];
    if (alarms.length > 0) shownAlarms.restore(alarms);
  },
  remove(alarm: ShownAlarm): void {
    show(without(shown, [alarm]));
    forget([alarm]);
  },
  /** Hides all alarms; the stored list stays. */
  clear(): void {
    opened = [];
    show([]);
  },
};
