import type { RoomRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

/** Without a room the editor makes a new one. */
export const openRoomEditor = (navigator: Navigator, roomData?: RoomRecord): void =>
  navigator.push({
    name: "AddRoomPages",
    component: "AddRoomPages",
    params: roomData ? { roomData, isAddRoom: false } : { isAddRoom: true },
  });
