import type { HomeRecord, Id, SceneRecord } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface RoomOrderInputs {
  /** The room's scenes and devices on the home tab, in their current order. */
  currentSceneList?: SceneRecord[];
  currentDeviceList?: HomeRecord[];
  roomId: Id;
}

/** Opens the page to sort the scenes and devices of a room. */
export const openRoomOrder = opener("RoomSceneDeviceSortPage");
