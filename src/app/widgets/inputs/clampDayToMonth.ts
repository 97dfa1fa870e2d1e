/** The wheels of year, month and day can show a 31 February; it becomes the month's last day. What follows stays. */
export function clampDayToMonth([year, month, day, ...time]: readonly string[]): string[] {
  if (day === undefined) return [year!, month!];
  const last = new Date(Number(year), Number(month), 0).getDate();
  return [year!, month!, Number(day) > last ? String(last) : day, ...time];
}
