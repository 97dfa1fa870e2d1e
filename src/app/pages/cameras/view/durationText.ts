import { formatTime } from "#app/base/formatDate";

/** Formats seconds as "05:00", with hours if there are any. */
export function durationText(seconds: number): string {
  const whole = Math.floor(seconds);
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  return formatTime(...(hours ? [hours] : []), minutes, whole % 60);
}
