/**
 * The date wheels can show February 31: replaces such a day with the last one of the month. Keeps the texts after it.
 */
export function clampDayToMonth([year, month, day, ...time]: readonly string[]): string[] {
  if (day === undefined) return [year!, month!];
  const last = new Date(Number(year), Number(month), 0).getDate();
  return [year!, month!, Number(day) > last ? String(last) : day, ...time];
}
