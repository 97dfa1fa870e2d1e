import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { DAYS } from "../clock/isDue";
import { localTime } from "../clock/localTime";
import type { Home } from "./Home";

/**
 * Returns the settings that a weekly schedule starts in this minute. Each day is a text of periods such as
 * "0630,0800,1,22;1800,2230,0,20": start, end, switch and temperature. The end of a period changes nothing.
 */
function dueSettings(schedule: Fields, at: Date): Fields | undefined {
  if (!sameId(schedule["time_period_type"], 1)) return undefined;
  const now = localTime(at).slice(11, 16).replace(":", "");
  const periods = String(schedule[DAYS[at.getDay()]]).split(";");
  const due = periods.map((period) => period.split(",")).find(([start]) => start === now);
  return due && { power_on: due[2] === "1", temperature: Number(due[3]) };
}

/** Called for each second of the clock. Devices run their schedules themselves, so also while they are offline. */
export function runHeatingSchedules(home: Home, at: Date): void {
  if (at.getSeconds() !== 0) return;
  for (const device of home.house.devices.values()) {
    const schedule = device.state.configuration["time_control_set"];
    const settings = isRecord(schedule) && dueSettings(schedule, at);
    if (!settings) continue;
    const changes = home.write(device, { function: settings });
    if (home.isReachable(device)) home.report(device, changes);
  }
}
