/** Their names, from Sunday on: a day is known by its place here. */
export const WEEKDAYS = ["周日", "周一", "周二", "周三", "周四", "周五", "周六"] as const;
