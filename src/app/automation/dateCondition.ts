import { toggleItem } from "#app/base/toggleItem";
import { appText } from "#app/translation/appText";
import { WEEKDAYS } from "#app/widgets/inputs/weekdays";
import { daysIn, daysText } from "./cronDays";

/** The days and the hours in which something may run; "" and [] stand for no limit. */
export interface DateCondition {
  /** "* * * ? * 2,4": on Mondays and Wednesdays. */
  cron?: string;
  /** "08:00:00,12:00:00" each. */
  time?: string[];
}

/** Start and end of a range of hours, such as "08:00". */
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

/** A range with another start (0) or end (1); none when it would end before it has begun. */
export function withTime(range: string, place: 0 | 1, time: string): string | undefined {
  const [start, end] = Object.assign([...hoursIn(range)], { [place]: time });
  return start! < end! ? `${start}:00,${end}:00` : undefined;
}

/** The cron text with one day more or, if it was there, less. */
export function withDay(cron: string, day: number): string {
  const changed = toggleItem(daysIn(cron), day);
  return changed.length ? `* * * ? * ${daysText(changed)}` : "";
}

/** Only the parts that limit something; they are what is stored. */
export const activeLimits = ({ cron, time }: DateCondition): DateCondition => ({
  ...(cron && { cron }),
  ...(time?.length && { time }),
});

export const daysNames = (cron: string): string =>
  daysIn(cron)
    .map((day) => appText(WEEKDAYS[day]))
    .join(",");
