import { today } from "#app/base/formatDate";

/** The periods that energy is told by, from the shortest: `parts` of a date name one, and the next part names what it is made of. */
const KINDS = {
  day: { parts: 3, flag: 2, axis: "时" },
  month: { parts: 2, flag: 3, axis: "日" },
  year: { parts: 1, flag: 4, axis: "月" },
};
export type PeriodKind = keyof typeof KINDS;

/** What the cloud is asked for, and what its answer is drawn along. */
export function periodOf(kind: PeriodKind, date: string) {
  const { parts, flag, axis } = KINDS[kind];
  // By dates alone: a local day may have 23 hours, or begin at one.
  const begin = (step: 0 | 1) => {
    const named = date.split("-").map((part, place) => Number(part) + (place === parts - 1 ? step : 0));
    const [year = 0, month = 1, day = 1] = named;
    return `${new Date(Date.UTC(year, month - 1, day)).toISOString().slice(0, 10)} 00:00:00`;
  };
  return {
    flag,
    startTime: begin(0),
    endTime: begin(1),
    axis,
    /** The hour, day or month that begins at this time. */
    labelOf: (time: unknown): string => String(Number(String(time).match(/\d+/g)?.[parts] ?? 0)),
  };
}

/** Where another kind of period leads from the date that is chosen: today, its month or its year. A year has no month of its own. */
export function dateOfKind(kind: PeriodKind, date: string): string {
  if (kind === "day") return today();
  if (kind === "year") return date.slice(0, 4);
  return (date.length > 4 ? date : today()).slice(0, 7);
}
