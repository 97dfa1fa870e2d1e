import type { RoomRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export interface RoomEditorInputs {
  isAddRoom: boolean;
  /** The room to edit. */
  roomData?: RoomRecord;
  /** Called with the new room before the editor closes, maybe before the room is in the model. */
  onAdded?: ((room: RoomRecord) => void) | undefined;
}

/** Opens the room editor, which adds a new room if `roomData` is omitted. */
export function openRoomEditor(
  navigator: Navigator,
  roomData?: RoomRecord,
  onAdded?: RoomEditorInputs["onAdded"],
): void {
  const params: RoomEditorInputs = roomData ? { roomData, isAddRoom: false } : { isAddRoom: true, onAdded };
  navigator.push({ name: "AddRoomPages", component: "AddRoomPages", params });
}
