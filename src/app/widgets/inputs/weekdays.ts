/** Names of the weekdays from Sunday on. A day is identified by its index here. */
export const WEEKDAYS = ["周日", "周一", "周二", "周三", "周四", "周五", "周六"] as const;
