import { today } from "#app/base/formatDate";

/**
 * Periods for energy use, from the shortest. `parts` is the number of parts in a date of this kind. The part after them
 * labels the entries.
 */
const KINDS = {
  day: { parts: 3, flag: 2, axis: "时" },
  month: { parts: 2, flag: 3, axis: "日" },
  year: { parts: 1, flag: 4, axis: "月" },
};
export type PeriodKind = keyof typeof KINDS;

/** Returns the fields of a period for the request, and the axis and labels for the reply. */
export function periodOf(kind: PeriodKind, date: string) {
  const { parts, flag, axis } = KINDS[kind];
  // Calculates with dates only: a local day may have 23 hours, or start at 1:00.
  const begin = (step: 0 | 1) => {
    const named = date.split("-").map((part, index) => Number(part) + (index === parts - 1 ? step : 0));
    const [year = 0, month = 1, day = 1] = named;
    return `${new Date(Date.UTC(year, month - 1, day)).toISOString().slice(0, 10)} 00:00:00`;
  };
  return {
    flag,
    startTime: begin(0),
    endTime: begin(1),
    axis,
    /** Returns the hour, day or month that starts at this time. */
    labelOf: (time: unknown): string => String(Number(String(time).match(/\d+/g)?.[parts] ?? 0)),
  };
}

/**
 * Returns the date after the user has selected another kind of period: today, or the month or year of `date`. A year
 * has no month, so the current one is used.
 */
export function dateOfKind(kind: PeriodKind, date: string): string {
  if (kind === "day") return today();
  if (kind === "year") return date.slice(0, 4);
  return (date.length > 4 ? date : today()).slice(0, 7);
}
