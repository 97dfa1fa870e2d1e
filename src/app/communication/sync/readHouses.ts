import { debug } from "#app/base/debug";
import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { isDevice, isHouse, isMeter, isRoom, isScene, isVdevice, isZone, type Validator } from "#app/base/validators";

/** The lists of a house and of what is in it. */
const LISTS = Object.entries<Validator>({
  defenceList: isZone,
  sceneList: isScene,
  roomList: isRoom,
  meterList: isMeter,
  deviceList: isDevice,
  gatewayList: isDevice,
  intercomList: isDevice,
  vdeviceList: isVdevice,
});

/** The houses of a reply. A record that makes no sense is left out, at any depth, so that it can't keep the home from loading. */
export function readHouses(houses: unknown, isRight: Validator = isHouse): Fields[] {
  return recordsIn(houses)
    .map((record) => {
      const lists = LISTS.filter(([name]) => name in record);
      return {
        ...record,
        ...Object.fromEntries(lists.map(([name, check]) => [name, readHouses(record[name], check)])),
      };
    })
    .filter((record) => {
      const isKept = isRight(record);
      if (!isKept) debug("left out of the home:", Object.keys(record).join());
      return isKept;
    });
}
