import type { HomeRecord } from "#app/base/records";

/** Returns the record that contains the state and settings: a virtual device's master, otherwise the record itself. */
export const masterOf = (record: HomeRecord): HomeRecord =>
  "deviceInfo" in record && record.deviceInfo ? record.deviceInfo : record;
