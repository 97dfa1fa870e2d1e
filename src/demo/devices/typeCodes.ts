import { appDeviceSn } from "#app/base/appDeviceSn";
import { convertSnToType } from "#app/base/DeviceType";

/** Maps each type name to one of its type codes. */
export const typeCodes = new Map<string, string>();

for (const code of Object.values(appDeviceSn).flatMap((codes) => [...codes])) {
  const type = convertSnToType(code);
  if (!typeCodes.has(type)) typeCodes.set(type, code);
}
