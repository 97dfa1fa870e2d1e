/** The days of the week as cron texts and heating schedules name them, in the order of `getDay`. */
export const DAYS = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];

const numberOf = (text: string): number => DAYS.indexOf(text) + 1 || Number(text);

/** A field takes any value, or those that it lists, also as "2-6" or "MON-FRI". */
const takes = (field: string, now: number): boolean =>
  /^[*?]$/.test(field) ||
  field.split(",").some((part) => {
    const [first, last = first] = part.split("-").map(numberOf);
    return first <= now && now <= last;
  });

/** Whether a cron text names this second: second, minute, hour, day, month, day of the week from Sunday 1 on, and perhaps the year. */
export function isDue(cron: string, at: Date): boolean {
  const [day, month, year] = [at.getDate(), at.getMonth() + 1, at.getFullYear()];
  const now = [at.getSeconds(), at.getMinutes(), at.getHours(), day, month, at.getDay() + 1, year];
  return cron.split(" ").every((field, place) => takes(field, now[place]));
}
