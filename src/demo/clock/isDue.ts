/** Weekday names in cron expressions and heating schedules, in the order of `getDay`. */
export const DAYS = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];

const numberOf = (text: string): number => DAYS.indexOf(text) + 1 || Number(text);

/** Whether a cron field matches a value. It matches all values, or lists them, also as "2-6" or "MON-FRI". */
const matches = (field: string, now: number): boolean =>
  /^[*?]$/.test(field) ||
  field.split(",").some((part) => {
    const [first, last = first] = part.split("-").map(numberOf);
    return first <= now && now <= last;
  });

/**
 * Whether a cron expression matches this second. Its fields are second, minute, hour, day, month, day of the week
 * (Sunday is 1) and optionally the year.
 */
export function isDue(cron: string, at: Date): boolean {
  const [day, month, year] = [at.getDate(), at.getMonth() + 1, at.getFullYear()];
  const now = [at.getSeconds(), at.getMinutes(), at.getHours(), day, month, at.getDay() + 1, year];
  return cron.split(" ").every((field, index) => matches(field, now[index]));
}
