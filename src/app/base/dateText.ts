/** "2024-05-18" of a year, a month from 1 and a day; fewer parts name the month or the year. */
export const dateText = (...parts: number[]): string => parts.map((part) => String(part).padStart(2, "0")).join("-");

/** Today where the phone is. */
export const today = (now = new Date()): string => dateText(now.getFullYear(), now.getMonth() + 1, now.getDate());
