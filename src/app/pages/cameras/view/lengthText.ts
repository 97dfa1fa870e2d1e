import { colonText } from "#app/base/dateText";

/** "05:00" of seconds, with its hours where there are any. */
export function lengthText(seconds: number): string {
  const whole = Math.floor(seconds);
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  return colonText(...(hours ? [hours] : []), minutes, whole % 60);
}
