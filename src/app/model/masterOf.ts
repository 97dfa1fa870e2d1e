import type { HomeRecord } from "#app/base/records";

/** The record that holds the state and the settings: a virtual device's master, else the record itself. */
export const masterOf = (record: HomeRecord): HomeRecord =>
  "deviceInfo" in record && record.deviceInfo ? record.deviceInfo : record;
