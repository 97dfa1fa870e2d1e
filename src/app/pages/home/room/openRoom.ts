import type { RoomRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export const openRoom = (navigator: Navigator, room: RoomRecord): void =>
  navigator.push({ name: room.roomName ?? "", component: "DeviceOfRoom", data: room });
