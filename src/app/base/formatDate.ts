const joined = (parts: number[], mark: string): string => parts.map((part) => String(part).padStart(2, "0")).join(mark);

/** "2024-05-18" of a year, a month from 1 and a day; fewer parts name the month or the year. */
export const formatDate = (...parts: number[]): string => joined(parts, "-");

/** "18:40:05" of hours, minutes and seconds, or of some of them. */
export const formatTime = (...parts: number[]): string => joined(parts, ":");

/** Today where the phone is. */
export const today = (now = new Date()): string => formatDate(now.getFullYear(), now.getMonth() + 1, now.getDate());
