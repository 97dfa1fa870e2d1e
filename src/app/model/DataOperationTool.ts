import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { isOffline } from "./isOffline";

/** The name under which a page stores its device filter. */
export const deviceFilterShowView = "DeviceFilterShowView";

/** Compares ids or types, which peers send as numbers or strings. */
export const looselyEqual = (a: unknown, b: unknown): boolean => a === b || sameId(a as Id, b as Id);

/** Returns the items that equal the filter in none of its fields, or the whole list if an item lacks one of them. */
export function deleteArrayAccordBy<T extends object>(list: T[] | null | undefined, filter: Fields): T[] {
  if (!list) return [];
  const fields = Object.entries(filter);
  if (list.some((item: Fields) => fields.some(([field]) => item[field] === undefined))) return list;
  return list.filter((item: Fields) => !fields.some(([field, value]) => looselyEqual(item[field], value)));
}

/** Returns the items that equal the filter in all of its fields. */
export function selectArrayAccordBy<T extends object>(list: T[], filter: Fields): T[] {
  return list.filter((item: Fields) =>
    Object.entries(filter).every(([field, value]) => looselyEqual(item[field], value)),
  );
}

function copyOf(value: unknown, copies: Map<object, unknown>): unknown {
  // Descriptors are frozen and contain functions. All records of a kind share them.
  if (typeof value !== "object" || value === null || Object.isFrozen(value)) return value;
  if (copies.has(value)) return copies.get(value);
  const copy: Fields = Array.isArray(value) ? [] : {};
  copies.set(value, copy);
  for (const [field, member] of Object.entries(value)) copy[field] = copyOf(member, copies);
  return copy;
}

/** Returns a deep copy. References between its objects (a channel and its master) point to the copies. */
export function deepCopy<T>(value: T): T {
  return copyOf(value, new Map()) as T;
}

/** Whether a zone's device is offline. Indoor stations report it themselves, as `offline`. */
export const isZoneDeviceOffline = (record: DeviceRecord): boolean =>
  isOffline(record, record.attachInfo?.boundAs === "indoorStation" ? "offline" : "offlineState");

/** Returns the names of the devices for which `isMatch` is true (default: offline ones), joined by commas. */
export function checkDefence(list: { deviceKey?: string }[], isMatch = isZoneDeviceOffline): string {
  return [...new Set(list.map((item) => item.deviceKey ?? ""))]
    .map((key) => AppData.intercomMap.get(key) ?? AppData.deviceMap.get(key))
    .filter((record) => record && isMatch(record))
    .map((record) => record?.alias || record?.deviceKey)
    .join(appText(","));
}
