import type { Fields } from "#app/base/records";

/** What attachment, linking and the user's choice put on a record: no delivered field replaces it. */
const OWN = new Set(["attachInfo", "deviceType", "deviceInfo", "vDeviceIcon", "__proto__"]);

/** Copies the delivered fields onto a record of the home. */
export function copyOnto<T extends object>(record: T, delivered: Fields): T {
  const target: Fields = record;
  for (const [field, value] of Object.entries(delivered)) if (!OWN.has(field)) target[field] = value;
  return record;
}
