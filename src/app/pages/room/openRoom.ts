import type { RoomRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

export const openRoom = (navigator: Navigator, room: RoomRecord): void =>
  navigator.push({ name: room.roomName ?? "", component: "DeviceOfRoom", data: room });
