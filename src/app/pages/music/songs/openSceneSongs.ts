import type { Fields } from "../../../base/records";
import type { Navigator } from "../../../navigation/stack";
import { appText } from "../../../translation/appText";

/** The songs set aside for scenes, to be played in a room or deleted. */
export const openSceneSongs = (navigator: Navigator, deviceData: Fields): void =>
  navigator.push({ name: appText("情景模式歌单"), component: "SceneSongListPage", params: { deviceData } });
