import type { RoomRecord } from "../../app/base/records";
import type { Device } from "../devices/Device";
import type { House } from "../house/House";
import { Refusal } from "./CloudRequest";
import { NO_SUCH_DEVICE, NO_SUCH_ROOM } from "./resultCodes";

export function findRoom({ rooms }: House, roomId: string): RoomRecord {
  const room = rooms.get(roomId);
  if (!room) throw new Refusal(NO_SUCH_ROOM);
  return room;
}

/** A device, gateway or indoor unit. */
export function findDevice({ devices, gateways, intercoms }: House, deviceKey: string): Device {
  const device = devices.get(deviceKey) ?? gateways.get(deviceKey) ?? intercoms.get(deviceKey);
  if (!device) throw new Refusal(NO_SUCH_DEVICE);
  return device;
}
