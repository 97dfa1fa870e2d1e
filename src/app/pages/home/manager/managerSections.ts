import type { DeviceRecord, MeterRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { GroupFilter } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import { textInContext } from "#app/translation/appText";
import { type DeviceFilter, meetFilterConditions } from "#app/widgets/lists/meetFilterConditions";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";

/**
 * The door station. Always listed, because no record shows whether there is one. Filters find it by this name in all
 * languages.
 */
export const doorStation = {
  isOutDoor: true,
  alias: "门口机",
  groupFilterType: GroupFilter.TYPE_GROUP_FILTER_OTHER.groupFilterType,
} as const;

export type ManagedRecord = DeviceRecord | MeterRecord;
export type ManagerItem = ManagedRecord | typeof doorStation;
export type DeviceManagerSection = ChooserSection<ManagerItem>;

/** Returns all devices that match the filter, in sections: first those that belong to no room, then one per room. */
export function managerSections(filter: DeviceFilter): DeviceManagerSection[] {
  const isMatch = meetFilterConditions(filter);
  const matchesIn = <T extends ManagerItem>(items: Iterable<T>) => [...items].filter(isMatch);
  const meters = [...AppData.meterMap.values()].filter(({ type }) => sameId(type, 1) || sameId(type, 2));
  const houseWide: [name: string, items: Iterable<ManagerItem>][] = [
    ["路由器或网关", AppData.gatewayMap.values()],
    ["室内机", AppData.intercomMap.values()],
    ["门口机", [doorStation]],
    ["电表", meters],
  ];
  return [
    ...houseWide
      .map(([name, items]) => ({ key: name, roomName: textInContext("heading", name), data: matchesIn(items) }))
      .filter(({ data }) => data.length > 0),
    ...sectionsByRoom(AppData.roomMap.values(), matchesIn(AppData.deviceMap.values())),
  ];
}
