import type { Fields } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";

/** Opens the songs for scenes, which can be played in a room or deleted. */
export const openSceneSongs = (navigator: Navigator, deviceData: Fields): void =>
  navigator.push({ name: appText("情景模式歌单"), component: "SceneSongListPage", params: { deviceData } });
