import type { RoomRecord } from "../../base/records";
import type { Navigator } from "../../navigation/stack";

export interface RoomEditorInputs {
  isAddRoom: boolean;
  /** The room to edit. */
  roomData?: RoomRecord;
}

/** Without a room the editor makes a new one. */
export function openRoomEditor(navigator: Navigator, roomData?: RoomRecord): void {
  const params: RoomEditorInputs = roomData ? { roomData, isAddRoom: false } : { isAddRoom: true };
  navigator.push({ name: "AddRoomPages", component: "AddRoomPages", params });
}
