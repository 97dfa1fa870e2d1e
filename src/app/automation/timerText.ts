import type { TimingTrigger } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { daysIn, toCronDays } from "./cronDays";

/** The options for how a timer repeats. */
export const REPEATS = ["执行一次", "每天", "工作日", "周末", "自定义"] as const;

/** A timer in the format that pages show and edit. */
export interface TimingRow {
  hour: string;
  min: string;
  model: (typeof REPEATS)[number];
  /** Only for "自定义" (custom): the selected days, as indexes of `WEEKDAYS`. */
  custom: readonly number[];
  /** Timers without a status are treated as stopped. */
  status?: "start" | "stop";
}

const DAYS = "1,2,3,4,5,6,7";
const WORKDAYS = "2,3,4,5,6";
const WEEKEND = "1,7";

/** Day of month, month and day of week in the cron strings of repeating timers. */
const CRON: Partial<Record<TimingRow["model"], string>> = {
  每天: "* * ?",
  工作日: `? * ${WORKDAYS}`,
  周末: `? * ${WEEKEND}`,
};

/** The repeat option by the day of week in the cron string. Any other value is a list of days. */
const MODELS: Record<string, TimingRow["model"]> = {
  "?": "每天",
  "*": "每天",
  [DAYS]: "每天",
  [WORKDAYS]: "工作日",
  [WEEKEND]: "周末",
};

const DAY_NAMES = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];

/** Converts day names, and ranges like "MON-FRI", to day numbers. */
const numbered = (days: string): string =>
  days
    .replace(/[A-Z]+/g, (name) => String(DAY_NAMES.indexOf(name) + 1))
    .replace(/([1-7])-([1-7])/g, (_range, first, last) => DAYS.slice(DAYS.indexOf(first), DAYS.indexOf(last) + 1));

type Repeat = Pick<TimingRow, "model" | "custom">;

/**
 * Returns the repeat option for a list of day numbers: "自定义" (custom), unless there is an option for exactly these
 * days.
 */
export function repeatOn(days: string): Repeat {
  const model = MODELS[days] ?? "自定义";
  return { model, custom: model === "自定义" ? daysIn(days) : [] };
}

/** Returns whether a trigger is a timer. External input may lack the time. */
export const isTimer = (trigger: { type: string; time?: unknown }): trigger is TimingTrigger =>
  trigger.type === "timing" && typeof trigger.time === "string";

/** Parses a stored timer: second, minute, hour, day of month, month, day of week and, if it runs once, the year. */
export function toTimingRow({ time, status }: TimingTrigger): TimingRow {
  const fields = time.split(" ");
  const [, min = "", hour = ""] = fields;
  const repeat: Repeat = fields.length === 7 ? { model: "执行一次", custom: [] } : repeatOn(numbered(fields.at(-1)!));
  return { hour, min, ...repeat, ...(status && { status }) };
}

const MINUTE = 60_000;
const TWO_DAYS = 2 * 24 * 60;

/**
 * Returns when the clock will show this time next. Checks every minute, because a daylight saving change skips some
 * times and repeats others.
 */
function nextMoment({ hour, min }: TimingRow, now: Date): Date {
  const moment = new Date(now.getTime() - (now.getTime() % MINUTE));
  for (let minute = 0; minute < TWO_DAYS; minute++) {
    moment.setTime(moment.getTime() + MINUTE);
    if (moment.getHours() === Number(hour) && moment.getMinutes() === Number(min)) break;
  }
  return moment;
}

function cronDate(row: TimingRow, now: Date): string {
  const moment = nextMoment(row, now);
  return `${moment.getDate()} ${moment.getMonth() + 1} ? ${moment.getFullYear()}`;
}

/** Converts a timer to the stored format. The date of a timer that runs once depends on when it is saved. */
export function toTimingTrigger(row: TimingRow, now = new Date()): TimingTrigger {
  const { hour, min, model, custom, status } = row;
  const days = CRON[model] ?? (model === "自定义" ? `? * ${toCronDays(custom)}` : cronDate(row, now));
  return { type: "timing", time: `0 ${min} ${hour} ${days}`, ...(status && { status }) };
}

/** Formats the time as "07:05". */
export const clockText = ({ hour, min }: TimingRow): string =>
  [hour, min].map((part) => part.padStart(2, "0")).join(":");

/** Returns "工作日" (workdays) or another option, or the names of the selected days. */
export const repeatText = ({ model, custom }: TimingRow): string =>
  model === "自定义" ? custom.map((day) => appText(WEEKDAYS[day])).join(",") : appText(model);
