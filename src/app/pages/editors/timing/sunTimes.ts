import type { SunTrigger } from "#app/base/records";

export const SUN_TIMES = [
  { time: "sunrise", title: "日出" },
  { time: "sunset", title: "日落" },
] as const;

/** Sunrise and sunset as the user chooses them: those that have a status are chosen, and one place serves both. */
export type Suns = Partial<Record<SunTrigger["time"], "start" | "stop">> & Partial<Pick<SunTrigger, "location">>;

export const readSunTimes = (triggers: readonly SunTrigger[]): Suns =>
  Object.assign({}, ...triggers.map(({ time, status = "start", location }) => ({ [time]: status, location })));

/** Nothing, when they lack their place. */
export function sunTriggers({ location, ...suns }: Suns): SunTrigger[] | undefined {
  const chosen = SUN_TIMES.filter(({ time }) => suns[time]);
  if (!location) return chosen.length === 0 ? [] : undefined;
  return chosen.map(({ time }) => ({ type: "sun", time, location, status: suns[time] }));
}
