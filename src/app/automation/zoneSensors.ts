import { recordsIn } from "#app/base/parseJson";
import type { Fields, ZoneEntry } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { creatObjForDevice, creatObjForVirtualDevice, existsInHome, type SceneListItem } from "./editorItem";

/** What can start a zone's alarm. Of a device with several inputs there is one item. */
export interface SensorItem extends SceneListItem {
  /** The chosen inputs or states of such a device, in the order of the taps; each becomes an entry of its own. */
  selectedChanelList?: Fields[];
}

/** Whether its kind has people choose among inputs or states. */
const hasInputs = ({ deviceModel }: SceneListItem): boolean => deviceModel.attachInfo?.defence.inputs !== undefined;

/** An alarm input of an indoor unit stands for itself. Its entry tells it by its type and channel. */
const inputOf = ({ deviceKey, function: condition }: ZoneEntry) =>
  [...AppData.vDeviceMap.values()].find(
    ({ masterDeviceKey, type, channel }) =>
      masterDeviceKey === deviceKey && sameId(type, condition["type"]) && sameId(channel, condition["channel"]),
  );

function sensorItem(entry: ZoneEntry): SensorItem | undefined {
  const unit = AppData.intercomMap.get(entry.deviceKey);
  if (unit && entry.function["type"] !== undefined) {
    const input = inputOf(entry);
    return input && creatObjForVirtualDevice(input);
  }
  const device = AppData.deviceMap.get(entry.deviceKey) ?? unit;
  return device && creatObjForDevice(device);
}

/** The stored sensors as editors show them, those with several inputs last. What is gone is left out. */
export function sensorItems(sensorList: readonly ZoneEntry[] | undefined): SensorItem[] {
  const plain: SensorItem[] = [];
  const joined = new Map<string, SensorItem & { selectedChanelList: Fields[] }>();
  for (const entry of recordsIn(sensorList) as ZoneEntry[]) {
    const condition = structuredClone(entry.function ?? {});
    const item = sensorItem({ ...entry, function: condition });
    if (!item) continue;
    const earlier = joined.get(item.deviceKey);
    if (!hasInputs(item)) plain.push({ ...item, function: condition });
    else if (earlier) earlier.selectedChanelList.push(condition);
    else joined.set(item.deviceKey, { ...item, function: condition, selectedChanelList: [condition] });
  }
  return [...plain, ...joined.values()];
}

/** The sensors as they are stored, those of indoor units last. What is gone is left out. */
export function sensorListOf(items: readonly SensorItem[]): ZoneEntry[] {
  const present = items.filter(existsInHome);
  const isOfUnit = ({ deviceKey }: SensorItem) => !AppData.deviceMap.has(deviceKey);
  return [...present.filter((item) => !isOfUnit(item)), ...present.filter(isOfUnit)].flatMap((item) => {
    const conditions = hasInputs(item) ? item.selectedChanelList : [item.function ?? {}];
    return (conditions ?? []).map((condition) => ({ deviceKey: item.deviceKey, function: structuredClone(condition) }));
  });
}

/** What it reports when it starts the alarm. */
export function sensorText(item: SensorItem): string {
  const condition = hasInputs(item) ? item.selectedChanelList : item.function;
  return (condition && item.deviceModel.attachInfo?.defence.sensorObject?.(condition)?.message) || "";
}
