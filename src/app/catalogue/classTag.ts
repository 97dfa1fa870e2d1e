import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";

/** Names for "no class": deselected by the user, and never selected since the device was added. */
export const DESELECTED_CLASS = "未选择";
export const UNSET_CLASS = "未分类";
export const isNoClass = (name: string): boolean => name === DESELECTED_CLASS || name === UNSET_CLASS;

/** Id of the group whose entry is the device's class. */
const CLASS = 1;
const isClass = ({ group_id }: Fields): boolean => sameId(group_id, CLASS);

const entriesOf = (device: Pick<DeviceRecord, "tag">): Fields[] => recordsIn(parseRecord(device.tag)?.["energy"]);

export const energyClassOf = (device: DeviceRecord): string =>
  String(entriesOf(device).find(isClass)?.["categoryname"] || DESELECTED_CLASS);

/** Returns the device's tag with another class. Its other entries stay unchanged. */
export function replaceClassInTag(device: Pick<DeviceRecord, "tag">, categoryname: string): string {
  const entries = entriesOf(device);
  const index = entries.findIndex(isClass);
  const entry = { group_id: CLASS, categoryname };
  return JSON.stringify({
    ...parseRecord(device.tag),
    energy: index < 0 ? [entry, ...entries] : entries.with(index, entry),
  });
}
