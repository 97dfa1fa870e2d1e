import type { RoomRecord } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import { openAddDevice } from "#app/pages/adding/form/openAddDevice";
import { openSceneEditor } from "#app/pages/editors/scene/sceneTaps";
import { openRoomEditor } from "#app/pages/home/room/openRoomEditor";
import type { AddMenuEntry } from "#app/widgets/dialogs/AddMenu";

/** Menu entries to add something to the home, the most likely first. Devices are added to `room` by default. */
export const addMenuEntries = (navigator: Navigator, room?: RoomRecord): AddMenuEntry[] => [
  {
    title: "添加设备",
    picture: "common_device",
    choose: () => openAddDevice(navigator, room && { roomId: room.roomId, roomName: room.roomName ?? "" }),
  },
  { title: "添加房间", picture: "tabbar_device_unselect", choose: () => openRoomEditor(navigator) },
  { title: "添加情景", picture: "common_use", choose: () => openSceneEditor(navigator) },
];
