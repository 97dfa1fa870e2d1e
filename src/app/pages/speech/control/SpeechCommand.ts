import type { DefenceRecord, HomeRecord, RoomRecord, SceneRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { appText } from "#app/translation/appText";
import { speechDevices, speechScenes } from "./SpeechUtil";

export const ActionUnknow = "unknow";
export const ActionOn = "on";
export const ActionOff = "off";
export const ActionAllSupportDeivces = "allSupportDevices";
export const ActionAllRooms = "ActionAllRooms";
export const ActionAllScenes = "allScenes";
export const ActionAllDefences = "allDefences";

const NUMERALS = "零一二三四五六七八九十";

/** Normalizes a text for comparisons: without spaces, symbols and case, and with digits for Chinese numerals. */
const normalize = (text: string): string =>
  text
    .replace(/[ -/:-@[-`{-~]/g, "")
    .toLowerCase()
    .replace(/[零一二三四五六七八九十]/g, (numeral) => String(NUMERALS.indexOf(numeral)));

const isContain = (a: string, b: string): boolean => normalize(a).includes(normalize(b));

function getControlAction(text: string): string {
  const mentions = (...words: string[]) => words.some((word) => isContain(text, appText(word)));
  if (mentions("关", "撤防")) return ActionOff;
  return mentions("开", "布防") ? ActionOn : ActionUnknow;
}

/** Whether a text contains the name. The cloud may send `null` instead of omitting a name. */
const isNamed = (text: string, name: string | null | undefined): boolean => !!name && isContain(text, name);
/** Whether a text contains the name, or is a part of it. */
const isMatch = (text: string, name: string | null | undefined): boolean =>
  !!name && (isContain(name, text) || isContain(text, name));

const getRoomArrayWithCmd = (text: string): RoomRecord[] =>
  [...AppData.roomMap.values()].filter(({ roomName }) => isMatch(text, roomName));
const getSceneArrayWithCmd = (text: string): SceneRecord[] =>
  speechScenes().filter(({ alias }) => isMatch(text, alias));
const getDeviceArrayWithCmd = (text: string): HomeRecord[] =>
  speechDevices().filter(({ alias }) => isNamed(text, alias));
const getDefenceArrayWithCmd = (text: string): DefenceRecord[] =>
  [...AppData.defenceMap.values()].filter(({ alias }) => isNamed(text, alias));

const LISTS = [
  ["设备", ActionAllSupportDeivces],
  ["房间", ActionAllRooms],
  ["情景模式", ActionAllScenes],
  ["安防联动", ActionAllDefences],
] as const;

/** Finds the records that a text names, and the requested action, by keywords. */
const recognizeUserCmd = (text: string) => ({
  roomArray: getRoomArrayWithCmd(text),
  sceneArray: getSceneArrayWithCmd(text),
  deviceArray: getDeviceArrayWithCmd(text),
  defenceArray: getDefenceArrayWithCmd(text),
  cmdAction: LISTS.find(([word]) => isContain(text, word))?.[1] ?? getControlAction(text),
});

export const SpeechCommand = {
  isContain,
  getControlAction,
  getRoomArrayWithCmd,
  getSceneArrayWithCmd,
  getDeviceArrayWithCmd,
  getDefenceArrayWithCmd,
  recognizeUserCmd,
};
