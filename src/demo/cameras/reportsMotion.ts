import type { Fields } from "#app/base/records";
import { localTime } from "../clock/localTime";
import type { Device } from "../devices/Device";
import { cameraState, vendorOf } from "./cameraState";

const DAYS = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];

/** Weekdays of the named periods that apps send. */
const namedPeriods: Record<string, string> = { everyday: DAYS.join(), workday: DAYS.slice(1, 6).join() };

/** Whether a period includes `now`. A period that ends before it begins continues into the next day. */
function isInPeriod({ enable, beginTime, endTime, period }: Fields, now: number): boolean {
  if (enable !== true) return false;
  const time = localTime(now);
  if (period === "once") return beginTime <= time && time < endTime;
  const clock = time.slice(11);
  const isOn = (day: number) => (namedPeriods[period] ?? String(period)).split(",").includes(DAYS[(day + 7) % 7]);
  const today = new Date(now).getDay();
  if (beginTime < endTime) return isOn(today) && beginTime <= clock && clock < endTime;
  return (isOn(today) && beginTime <= clock) || (isOn(today - 1) && clock < endTime);
}

/** Whether a camera would report motion. */
export function reportsMotion(camera: Device, now: number): boolean {
  const { rules, isWatching } = cameraState(camera);
  if (vendorOf(camera) === "ezviz") return isWatching;
  return rules[0]?.["enable"] === true && rules.some((rule) => isInPeriod(rule, now));
}
