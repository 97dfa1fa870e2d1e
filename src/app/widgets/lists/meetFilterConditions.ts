import type { AttachInfo } from "#app/base/attachInfo";
import type { Id } from "#app/base/records";
import { GroupFilter } from "#app/catalogue/GroupFilter";

/** The record of a device, or an item of an editor that represents one. */
export interface FilterableItem {
  roomId?: Id | null;
  alias?: string;
  groupFilterType?: string;
  attachInfo?: AttachInfo;
  deviceModel?: FilterableItem;
}

export interface DeviceFilter {
  filterDeviceType: string;
  /** The `roomKey` of a room. Defaults to all rooms. */
  filterDeviceRoom?: string;
  filterDeviceName: string;
}

const ALL = GroupFilter.TYPE_GROUP_FILTER_ALL.groupFilterType;
export const NO_FILTER: DeviceFilter = { filterDeviceType: ALL, filterDeviceName: "" };

/**
 * Returns a key to match items with rooms: ids may be numbers or strings, and a missing id also matches a missing one.
 */
export const roomKey = (roomId: Id | null | undefined): string => String(roomId ?? "");

/**
 * Returns a test for names that contain the typed text. Users type "lamp 2" for "lamp2", but also for "lamp 2". The cloud
 * may send `null` instead of omitting a name.
 */
export function matchName(typed: string): (name?: string | null) => boolean {
  const search = typed.toLowerCase();
  const withoutBlanks = search.replace(/\s/g, "");
  return (name) => {
    const lowerCaseName = (name ?? "").toLowerCase();
    return lowerCaseName.includes(search) || lowerCaseName.includes(withoutBlanks);
  };
}

const groupOf = (item: FilterableItem): string | undefined =>
  item.groupFilterType ?? item.attachInfo?.groupFilterType ?? (item.deviceModel && groupOf(item.deviceModel));

export const isAllFilter = ({ filterDeviceType, filterDeviceRoom, filterDeviceName }: DeviceFilter): boolean =>
  filterDeviceType === ALL && filterDeviceRoom === undefined && filterDeviceName === "";

/** Returns a function that tests items, so that the typed text is only prepared once. */
export function meetFilterConditions(filter: DeviceFilter): (item: FilterableItem) => boolean {
  const { filterDeviceType, filterDeviceRoom, filterDeviceName } = filter;
  const matches = matchName(filterDeviceName);
  return (item) =>
    (filterDeviceType === ALL || groupOf(item) === filterDeviceType) &&
    (filterDeviceRoom === undefined || roomKey(item.roomId) === filterDeviceRoom) &&
    matches(item.alias ?? item.deviceModel?.alias);
}
