import { debug } from "#app/base/debug";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import {
  isValidDevice,
  isValidHouse,
  isValidMeter,
  isValidRoom,
  isValidScene,
  isValidVdevice,
  isValidZone,
  type Validator,
} from "#app/base/validators";

/** The lists in a house and its records, with the validators of their entries. */
const LISTS = Object.entries<Validator>({
  defenceList: isValidZone,
  sceneList: isValidScene,
  roomList: isValidRoom,
  meterList: isValidMeter,
  deviceList: isValidDevice,
  gatewayList: isValidDevice,
  intercomList: isValidDevice,
  vdeviceList: isValidVdevice,
});

/** Returns the houses of a reply. Omits invalid records at any depth: otherwise the home wouldn't load. */
export function readHouses(houses: unknown, isValid: Validator = isValidHouse): Fields[] {
  return recordsIn(houses)
    .map((record) => {
      const lists = LISTS.filter(([name]) => name in record);
      // Most records are devices without lists: copying thousands of them would take its time.
      if (lists.length === 0) return record;
      return {
        ...record,
        ...Object.fromEntries(lists.map(([name, check]) => [name, readHouses(record[name], check)])),
      };
    })
    .filter((record) => {
      const isKept = isValid(record);
      if (!isKept) debug("left out of the home:", Object.keys(record).join());
      return isKept;
    });
}
