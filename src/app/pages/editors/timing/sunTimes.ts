import type { SunTrigger } from "#app/base/records";

export const SUN_TIMES = [
  { time: "sunrise", title: "日出" },
  { time: "sunset", title: "日落" },
] as const;

/** The settings for sunrise and sunset. Selected ones have a status; both share one location. */
export type SunTimes = Partial<Record<SunTrigger["time"], "start" | "stop">> & Partial<Pick<SunTrigger, "location">>;

export const readSunTimes = (triggers: readonly SunTrigger[]): SunTimes =>
  Object.assign({}, ...triggers.map(({ time, status = "start", location }) => ({ [time]: status, location })));

/** Converts the settings to stored triggers. Returns `undefined` if a time is selected, but no location. */
export function sunTriggers({ location, ...suns }: SunTimes): SunTrigger[] | undefined {
  const selected = SUN_TIMES.filter(({ time }) => suns[time]);
  if (!location) return selected.length === 0 ? [] : undefined;
  return selected.map(({ time }) => ({ type: "sun", time, location, status: suns[time] }));
}
