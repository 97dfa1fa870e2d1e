import type { CommonUseEntry, DefenceRecord, Fields, HouseRecord, MeterRecord, RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Device } from "../devices/Device";
import type { ElectricalLoad } from "../devices/ElectricalLoad";

/** All data that the cloud has about a house. The maps are in the order in which the app shows them. */
export interface House {
  record: HouseRecord;
  rooms: Map<string, RoomRecord>;
  gateways: Map<string, Device>;
  /** Indoor stations. */
  intercoms: Map<string, Device>;
  devices: Map<string, Device>;
  meters: MeterRecord[];
  /** The loads of meters that aren't devices, by the number of the meter. */
  loads: Map<string, ElectricalLoad>;
  /**
   * Scenes and linkages. The map is replaced whenever a record is added, changed or deleted, because the triggers are
   * cached for each map.
   */
  scenes: Map<string, Fields>;
  /** Security zones. */
  zones: Map<string, DefenceRecord>;
  common: CommonUseEntry[];
  replacements: Replacement[];
  /** The user's categories for energy use. */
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
  /** 0 a gateway or indoor station, 1 a device. */
  type: 0 | 1;
}

/** Returns an id that nothing in the house has had before. */
export const newId = (house: House): number => ++house.lastId;

/** The room for the contents of deleted rooms. Only a house without rooms has none. */
export const defaultRoom = ({ rooms }: House): RoomRecord | undefined =>
  [...rooms.values()].find(({ status }) => sameId(status, 1));

/** A device, one of its channels, or a scene. */
export interface Target {
  device?: Device;
  channel?: Fields;
  scene?: Fields;
}

/** Finds a device, gateway or indoor station by its key. */
export const deviceIn = ({ devices, gateways, intercoms }: House, key: string): Device | undefined =>
  devices.get(key) ?? gateways.get(key) ?? intercoms.get(key);

/** Finds something by its key, or by the name of its room and its own name ("客厅吊灯", "Study Desk lamp"). */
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
  throw new Error(`unknown room, device or scene: "${text}"`);
}
