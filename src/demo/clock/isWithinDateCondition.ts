import type { Fields } from "#app/base/records";
import { isDue } from "./isDue";
import { localTime } from "./localTime";

/**
 * Whether a linkage or one of its actions may run now: on these days, in one of these ranges ("08:00:00,17:30:00"). The
 * last minute of a range is included: otherwise no range could cover the whole day.
 */
export function isWithinDateCondition({ cron, time }: Fields, at: Date): boolean {
  const now = localTime(at).slice(11, 16);
  const isInside = (range: string) => {
    const [start, end = ""] = range.split(",");
    return start.slice(0, 5) <= now && now <= end.slice(0, 5);
  };
  return (!cron || isDue(cron, at)) && (!time?.length || time.some(isInside));
}
