import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** A part of the day with its settings. Hours and minutes have two digits. */
export interface TimePeriod {
  startHour: string;
  startMin: string;
  endHour: string;
  endMin: string;
  /** In whole ℃. */
  temperature: string;
  /** "1" on, "0" off. */
  switch: string;
}

export interface Program {
  /** 0 is Sunday. */
  days: number[];
  /** All days have the same periods. */
  periods: TimePeriod[];
}

const DAYS = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];

function readPeriod(text: string): TimePeriod {
  const [start = "", end = "", isOn = "", temperature = ""] = text.split(",");
  return {
    startHour: start.slice(0, 2),
    startMin: start.slice(2, 4),
    endHour: end.slice(0, 2),
    endMin: end.slice(2, 4),
    temperature,
    switch: isOn,
  };
}

const startOf = ({ startHour, startMin }: TimePeriod): string => startHour + startMin;
const endOf = ({ endHour, endMin }: TimePeriod): string => endHour + endMin;

/** Parses the `time_control_set` of a device. */
export function readProgram(stored: unknown): Program {
  const set = isRecord(stored) && sameId(stored["time_period_type"], 1) ? stored : {};
  const texts = DAYS.map((day) => (typeof set[day] === "string" ? set[day] : ""));
  // This app never writes different days. If they differ, the periods of one day are shown for all.
  const shown = texts[0] || texts.findLast(Boolean) || "";
  return {
    days: [...DAYS.keys()].filter((day) => texts[day]),
    periods: shown.split(";").filter(Boolean).map(readPeriod),
  };
}

/** Converts a program to the `time_control_set` of a device. */
export function toStoredProgram({ days, periods }: Program): Fields {
  const text = periods
    .map((period) => [startOf(period), endOf(period), period.switch, period.temperature].join())
    .join(";");
  const texts = DAYS.map((name, day) => [name, days.includes(day) ? text : ""]);
  return { time_period_type: days.length > 0 ? 1 : 0, ...Object.fromEntries(texts) };
}

/** Returns whether a period ends later than it starts. It must, because a period can't continue on the next day. */
export const isPeriodValid = (period: TimePeriod): boolean => endOf(period) > startOf(period);

/** Returns whether `one` starts or ends within `other`. They can be adjacent. */
function overlaps(one: TimePeriod, other: TimePeriod): boolean {
  const [start, end, from, to] = [startOf(one), endOf(one), startOf(other), endOf(other)];
  return (start >= from && start < to) || (end > from && end < to);
}

/** Returns why a program can't be saved, `undefined` if it can. */
export function programError({ days, periods }: Program): string | undefined {
  if (days.length > 0 && periods.length === 0) return "请添加时段";
  const clash = periods.some((one) => periods.some((other) => one !== other && overlaps(one, other)));
  return clash ? "时段有重叠，请更改时段" : undefined;
}
