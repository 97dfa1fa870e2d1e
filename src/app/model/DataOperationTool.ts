import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { isOffline } from "./isOffline";

/** The name under which a page keeps its device filter. */
export const deviceFilterShowView = "DeviceFilterShowView";

/** Ids and types come as number and as text. */
export const looselyEqual = (a: unknown, b: unknown): boolean => a === b || sameId(a as Id, b as Id);

/** The items that equal the filter in none of its fields. When an item lacks such a field, nothing is left out. */
export function deleteArrayAccordBy<T extends object>(list: T[] | null | undefined, filter: Fields): T[] {
  if (!list) return [];
  const fields = Object.entries(filter);
  if (list.some((item: Fields) => fields.some(([field]) => item[field] === undefined))) return list;
  return list.filter((item: Fields) => !fields.some(([field, value]) => looselyEqual(item[field], value)));
}

/** The items that equal the filter in all of its fields. */
export function selectArrayAccordBy<T extends object>(list: T[], filter: Fields): T[] {
  return list.filter((item: Fields) =>
    Object.entries(filter).every(([field, value]) => looselyEqual(item[field], value)),
  );
}

function copyOf(value: unknown, copies: Map<object, unknown>): unknown {
  // Descriptors are frozen constants with functions: all records of a kind share them.
  if (typeof value !== "object" || value === null || Object.isFrozen(value)) return value;
  if (copies.has(value)) return copies.get(value);
  const copy: Fields = Array.isArray(value) ? [] : {};
  copies.set(value, copy);
  for (const [field, member] of Object.entries(value)) copy[field] = copyOf(member, copies);
  return copy;
}

/** A copy down to the plain values. What refers to each other (a channel and its master) does so in the copy as well. */
export function deepCopy<T>(value: T): T {
  return copyOf(value, new Map()) as T;
}

const INDOOR_UNITS: readonly unknown[] = [DeviceType.TYPE_INTERCOM, DeviceType.TYPE_INTERCOM_DNAKE];

/** Whether a zone's device is offline: an indoor unit goes by its own report. */
export const isZoneDeviceOffline = (record: DeviceRecord): boolean =>
  isOffline(record, INDOOR_UNITS.includes(record.deviceType) ? "offline" : "offlineState");

/** The names of a zone's offline devices, or of others that are missed, joined by commas; empty when all are there. */
export function checkDefence(list: { deviceKey?: string }[], isMissed = isZoneDeviceOffline): string {
  return [...new Set(list.map((item) => item.deviceKey ?? ""))]
    .map((key) => AppData.intercomMap.get(key) ?? AppData.deviceMap.get(key))
    .filter((record) => record && isMissed(record))
    .map((record) => record?.alias || record?.deviceKey)
    .join(appText(","));
}
