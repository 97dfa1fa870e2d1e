import { appDeviceSn } from "#app/base/appDeviceSn";
import { convertSnToType } from "#app/base/DeviceType";

/** A type code of each type name that serial numbers give. */
export const typeCodes = new Map<string, string>();

for (const code of Object.values(appDeviceSn).flatMap((codes) => [...codes])) {
  const type = convertSnToType(code);
  if (!typeCodes.has(type)) typeCodes.set(type, code);
}
