import { recordsIn } from "#app/base/parseJson";
import type { Fields, ZoneEntry } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { creatObjForDevice, creatObjForVirtualDevice, existsInHome, type SceneListItem } from "./editorItem";

/** A device that can trigger a zone's alarm. If it has several inputs, they share one item. */
export interface SensorItem extends SceneListItem {
  /**
   * The selected inputs or states of a device with several, in the order of selection. Each is stored as a separate
   * entry.
   */
  selectedChanelList?: Fields[];
}

/** Returns whether the user selects among inputs or states of this device. */
const hasInputs = ({ deviceModel }: SceneListItem): boolean => deviceModel.attachInfo?.defence.inputs !== undefined;

/**
 * Returns the virtual device for an alarm input of an indoor station. The stored entry identifies it by type and
 * channel.
 */
const inputOf = ({ deviceKey, function: condition }: ZoneEntry) =>
  [...AppData.vDeviceMap.values()].find(
    ({ masterDeviceKey, type, channel }) =>
      masterDeviceKey === deviceKey && sameId(type, condition["type"]) && sameId(channel, condition["channel"]),
  );

function sensorItem(entry: ZoneEntry): SensorItem | undefined {
  const station = AppData.intercomMap.get(entry.deviceKey);
  if (station && entry.function["type"] !== undefined) {
    const input = inputOf(entry);
    return input && creatObjForVirtualDevice(input);
  }
  const device = AppData.deviceMap.get(entry.deviceKey) ?? station;
  return device && creatObjForDevice(device);
}

/** Converts stored sensors to editor items, those with several inputs last. Skips deleted devices. */
export function sensorItems(sensorList: readonly ZoneEntry[] | undefined): SensorItem[] {
  const single: SensorItem[] = [];
  const withInputs = new Map<string, SensorItem & { selectedChanelList: Fields[] }>();
  for (const entry of recordsIn(sensorList) as ZoneEntry[]) {
    const condition = structuredClone(entry.function ?? {});
    const item = sensorItem({ ...entry, function: condition });
    if (!item) continue;
    const earlier = withInputs.get(item.deviceKey);
    if (!hasInputs(item)) single.push({ ...item, function: condition });
    else if (earlier) earlier.selectedChanelList.push(condition);
    else withInputs.set(item.deviceKey, { ...item, function: condition, selectedChanelList: [condition] });
  }
  return [...single, ...withInputs.values()];
}

/** Converts items to stored sensors, those of indoor stations last. Skips deleted devices. */
export function sensorListOf(items: readonly SensorItem[]): ZoneEntry[] {
  const present = items.filter(existsInHome);
  const isOfStation = ({ deviceKey }: SensorItem) => !AppData.deviceMap.has(deviceKey);
  return [...present.filter((item) => !isOfStation(item)), ...present.filter(isOfStation)].flatMap((item) => {
    const conditions = hasInputs(item) ? item.selectedChanelList : [item.function ?? {}];
    return (conditions ?? []).map((condition) => ({ deviceKey: item.deviceKey, function: structuredClone(condition) }));
  });
}

/** Returns the text for the condition that triggers the alarm. */
export function sensorText(item: SensorItem): string {
  const condition = hasInputs(item) ? item.selectedChanelList : item.function;
  return (condition && item.deviceModel.attachInfo?.defence.sensorObject?.(condition)?.message) || "";
}
