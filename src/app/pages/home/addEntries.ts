import type { Navigator } from "../../navigation/stack";
import type { AddMenuEntry } from "../../widgets/dialogs/AddMenu";
import { openRoomEditor } from "../room/openRoomEditor";
import { openScan } from "../scan/openScan";
import { openSceneEditor } from "../scene/sceneTaps";

/** What can be added to the home, the likeliest first. */
export const addEntries = (navigator: Navigator): AddMenuEntry[] => [
  { title: "添加设备", picture: "common_device", choose: () => openScan(navigator) },
  { title: "添加房间", picture: "tabbar_device_unselect", choose: () => openRoomEditor(navigator) },
  { title: "添加情景", picture: "common_use", choose: () => openSceneEditor(navigator) },
];
