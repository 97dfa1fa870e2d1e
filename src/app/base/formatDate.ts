const joinPadded = (parts: number[], separator: string): string =>
  parts.map((part) => String(part).padStart(2, "0")).join(separator);

/** Formats a year, month (from 1) and day as "2024-05-18". With fewer parts: "2024-05", "2024". */
export const formatDate = (...parts: number[]): string => joinPadded(parts, "-");

/** Formats hours, minutes and seconds, or some of them, as "18:40:05". */
export const formatTime = (...parts: number[]): string => joinPadded(parts, ":");

/** Today's date in the phone's time zone, as "2024-05-18". */
export const today = (now = new Date()): string => formatDate(now.getFullYear(), now.getMonth() + 1, now.getDate());
