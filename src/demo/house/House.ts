import type { CommonUseEntry, DefenceRecord, Fields, HouseRecord, MeterRecord, RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "../devices/Device";
import type { ElectricalLoad } from "../devices/ElectricalLoad";

/** All that the cloud knows of a house; each map is in the order in which it is shown. */
export interface House {
  record: HouseRecord;
  rooms: Map<string, RoomRecord>;
  gateways: Map<string, Device>;
  /** Indoor units of the door station. */
  intercoms: Map<string, Device>;
  devices: Map<string, Device>;
  meters: MeterRecord[];
  /** What hangs on the meters that are no devices, by their number. */
  loads: Map<string, ElectricalLoad>;
  /** Scenes and linkages. A new, changed or deleted record makes a new map, by which what waits for a device is found. */
  scenes: Map<string, Fields>;
  /** Security zones. */
  zones: Map<string, DefenceRecord>;
  common: CommonUseEntry[];
  replacements: Replacement[];
  /** By what the user sorts the things that use energy. */
  energyClasses: string[];
  lastId: number;
}

/** An entry of the replacement history. */
export interface Replacement {
  id: number;
  oldDeviceKey: string;
  newDeviceKey: string;
  oldDeviceName?: string;
  newDeviceName?: string;
  /** 0 unfinished, 1 succeeded, 2 failed. */
  flag: 0 | 1 | 2;
  /** 0 a gateway or indoor unit, 1 a device. */
  type: 0 | 1;
}

/** An id that nothing in the house had before. */
export const newId = (house: House): number => ++house.lastId;

/** Takes in what loses its room. Only a house without rooms has none. */
export const defaultRoom = ({ rooms }: House): RoomRecord | undefined =>
  [...rooms.values()].find(({ status }) => sameId(status, 1));

/** A device, one of its channels, or a scene. */
export interface Target {
  device?: Device;
  channel?: Fields;
  scene?: Fields;
}

/** A device, gateway or indoor unit by its key. */
export const deviceIn = ({ devices, gateways, intercoms }: House, key: string): Device | undefined =>
  devices.get(key) ?? gateways.get(key) ?? intercoms.get(key);

/** What a text names: a key, or a room's name followed by the name of something in it ("客厅吊灯", "Study Desk lamp"). */
export function findTarget(house: House, text: string): Target {
  const { rooms, gateways, intercoms, devices, scenes } = house;
  const known = deviceIn(house, text);
  if (known) return { device: known };
  const isNamed = ({ roomId, alias }: Fields) => {
    const { roomName = "" } = rooms.get(String(roomId)) ?? {};
    return text === roomName + alias || text === `${roomName} ${alias}`;
  };
  for (const device of [...devices.values(), ...gateways.values(), ...intercoms.values()]) {
    if (isNamed(device.record)) return { device };
    const channel = device.record.vdeviceList?.find(isNamed);
    if (channel) return { device, channel };
  }
  const scene = [...scenes.values()].find(isNamed);
  if (scene) return { scene };
  throw new Error(`the house has nothing called "${text}"`);
}
