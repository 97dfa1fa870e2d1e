import type { Fields } from "#app/base/records";

/** Fields that the app sets on a record, also the icon that the user selected: received fields don't replace them. */
const OWN = new Set(["attachInfo", "deviceType", "deviceInfo", "vDeviceIcon", "__proto__"]);

/** Copies received fields to a record of the home. */
export function copyReceivedFields<T extends object>(record: T, delivered: Fields): T {
  const target: Fields = record;
  for (const [field, value] of Object.entries(delivered)) if (!OWN.has(field)) target[field] = value;
  return record;
}
