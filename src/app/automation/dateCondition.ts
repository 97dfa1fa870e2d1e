import { toggleItem } from "#app/base/toggleItem";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { daysIn, toCronDays } from "./cronDays";

/** The days and hours to which something is limited. "" and [] mean no limit. */
export interface DateCondition {
  /** Days as a cron string: "* * * ? * 2,4" for Mondays and Wednesdays. */
  cron?: string;
  /** Time ranges, such as "08:00:00,12:00:00". */
  time?: string[];
}

/** Start and end of a time range, such as "08:00". */
type Hours = readonly [start: string, end: string];

export const MAX_TIME_RANGES = 6;
export const WHOLE_DAY = "00:00:00,23:59:00";

const clock = (text = ""): string => {
  const [hour, minute] = text.split(":");
  return `${hour || "00"}:${minute || "00"}`;
};

export function hoursIn(range: string): Hours {
  const [start, end] = range.split(",");
  return [clock(start), clock(end)];
}

/** Returns the range with a new start (0) or end (1), or `undefined` if the end wouldn't be after the start. */
export function withTime(range: string, index: 0 | 1, time: string): string | undefined {
  const [start, end] = Object.assign([...hoursIn(range)], { [index]: time });
  return start! < end! ? `${start}:00,${end}:00` : undefined;
}

/** Returns the cron string with the day added or, if it was there, removed. */
export function withDay(cron: string, day: number): string {
  const changed = toggleItem(daysIn(cron), day);
  return changed.length ? `* * * ? * ${toCronDays(changed)}` : "";
}

/** Returns only the parts that contain a limit, because only these are stored. */
export const withoutEmptyLimits = ({ cron, time }: DateCondition): DateCondition => ({
  ...(cron && { cron }),
  ...(time?.length && { time }),
});

export const weekdaysText = (cron: string): string =>
  daysIn(cron)
    .map((day) => appText(WEEKDAYS[day]))
    .join(",");
