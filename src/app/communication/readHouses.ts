import type { Fields } from "../base/records";
import { recordsIn } from "./merge";

const LISTS = [
  ...["roomList", "gatewayList", "intercomList", "sceneList", "defenceList"],
  ...["deviceList", "meterList", "vdeviceList"],
];

/** The houses of a reply. In none of their lists is anything but records: the model relies on it. */
export function readHouses(list: unknown): Fields[] {
  return recordsIn(list).map((record) => {
    const lists = LISTS.filter((name) => name in record).map((name) => [name, readHouses(record[name])]);
    return { ...record, ...Object.fromEntries(lists) };
  });
}
