import type { Fields, Id, RoomRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { isId } from "#app/base/validators";
import type { Device } from "../devices/Device";
import { deviceIn, type House } from "../house/House";
import { RequestRejection } from "./CloudRequest";
import { BAD_REQUEST, GATEWAY_FAILED, NO_SUCH_DEVICE, NO_SUCH_ROOM } from "./resultCodes";

export function findRoom({ rooms }: House, roomId: string): RoomRecord {
  const room = rooms.get(roomId);
  if (!room) throw new RequestRejection(NO_SUCH_ROOM);
  return room;
}

/** Returns a device, gateway or indoor station. */
export function findDevice(house: House, deviceKey: string): Device {
  const device = deviceIn(house, deviceKey);
  if (!device) throw new RequestRejection(NO_SUCH_DEVICE);
  return device;
}

/** Returns the key of a gateway that is online, to which a device can be added. */
export function findGateway({ gateways }: House, deviceKey: string): string {
  const gateway = gateways.get(deviceKey);
  if (!gateway) throw new RequestRejection(NO_SUCH_DEVICE);
  if (gateway.record.offline) throw new RequestRejection(GATEWAY_FAILED);
  return deviceKey;
}

/** Rejects a request for another house. */
export function checkHouse({ record }: House, { houseId = record.houseId }: Fields): void {
  if (!isId(houseId) || !sameId(houseId, record.houseId)) throw new RequestRejection(BAD_REQUEST);
}

/** Finds a virtual device by its id alone, together with its master. */
export function findVdevice({ devices, gateways, intercoms }: House, vdeviceId: Id, refusal = NO_SUCH_DEVICE) {
  for (const master of [...devices.values(), ...gateways.values(), ...intercoms.values()]) {
    const vdevice = master.record.vdeviceList?.find((other) => sameId(other.vdeviceId, vdeviceId));
    if (vdevice) return { master, vdevice };
  }
  throw new RequestRejection(refusal);
}
