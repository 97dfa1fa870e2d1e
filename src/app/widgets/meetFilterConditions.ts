import type { AttachInfo } from "../base/attachInfo";
import type { Id } from "../base/records";
import { GroupFilter } from "../catalogue/GroupFilter";

/** A device's record, or an editor's item that stands for one. */
export interface ChooserItem {
  roomId?: Id | null;
  alias?: string;
  groupFilterType?: string;
  attachInfo?: AttachInfo;
  deviceModel?: ChooserItem;
}

export interface DeviceFilter {
  filterDeviceType: string;
  /** The `roomKey` of one room; absent: all rooms. */
  filterDeviceRoom?: string;
  filterDeviceName: string;
}

const ALL = GroupFilter.TYPE_GROUP_FILTER_ALL.groupFilterType;
export const NO_FILTER: DeviceFilter = { filterDeviceType: ALL, filterDeviceName: "" };

/** By which items and rooms find each other: ids come as number or text, and what has none belongs together as well. */
export const roomKey = (roomId: Id | null | undefined): string => String(roomId ?? "");

/** People type "lamp 2" for "lamp2", but also for "lamp 2". */
export function matchName(name: string | undefined, typed: string): boolean {
  const [own, sought] = [(name ?? "").toLowerCase(), typed.toLowerCase()];
  return own.includes(sought) || own.includes(sought.replace(/\s/g, ""));
}

const groupOf = (item: ChooserItem): string | undefined =>
  item.groupFilterType ?? item.attachInfo?.groupFilterType ?? (item.deviceModel && groupOf(item.deviceModel));

export const isAllFilter = ({ filterDeviceType, filterDeviceRoom, filterDeviceName }: DeviceFilter): boolean =>
  filterDeviceType === ALL && filterDeviceRoom === undefined && filterDeviceName === "";

export function meetFilterConditions(item: ChooserItem, filter: DeviceFilter): boolean {
  const { filterDeviceType, filterDeviceRoom, filterDeviceName } = filter;
  return (
    (filterDeviceType === ALL || groupOf(item) === filterDeviceType) &&
    (filterDeviceRoom === undefined || roomKey(item.roomId) === filterDeviceRoom) &&
    matchName(item.alias ?? item.deviceModel?.alias, filterDeviceName)
  );
}
