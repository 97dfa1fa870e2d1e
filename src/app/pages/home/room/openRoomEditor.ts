import type { RoomRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export interface RoomEditorInputs {
  isAddRoom: boolean;
  /** The room to edit. */
  roomData?: RoomRecord;
}

/** Opens the room editor, which adds a new room if `roomData` is omitted. */
export function openRoomEditor(navigator: Navigator, roomData?: RoomRecord): void {
  const params: RoomEditorInputs = roomData ? { roomData, isAddRoom: false } : { isAddRoom: true };
  navigator.push({ name: "AddRoomPages", component: "AddRoomPages", params });
}
