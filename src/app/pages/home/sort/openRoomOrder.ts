import type { HomeRecord, Id, SceneRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface RoomOrderInputs {
  /** What the home tab shows of the room, in that order. */
  currentSceneList?: SceneRecord[];
  currentDeviceList?: HomeRecord[];
  roomId: Id;
}

/** Where the scenes and devices of a room are brought into order. */
export const openRoomOrder = opener("RoomSceneDeviceSortPage");
