import type { Fields } from "#app/base/records";
import { appText } from "#app/translation/appText";

export const ASK = "ask";
export const CONTROL = "control";

export const action_dev = "action_dev";
export const action_defence = "action_defence";
export const action_scene = "action_scene";
export const name_device = "name_device";
export const name_defence = "name_defence";
export const name_scene = "name_scene";
export const name_room = "name_room";

export const nameList_device = "device";
export const nameList_scene = "scene";
export const nameList_defence = "defence";
export const nameList_room = "room";

export const dev_on = "dev_on";
export const dev_off = "dev_off";
export const def_on = "def_on";
export const def_off = "def_off";
export const sceneOn = "scene";

export const SPEECH_SUCCESS = "SPEECH_SUCCESS";
export const SPEECH_ERROR = "SPEECH_ERROR";

export const unkonwText = appText("我不知道您在说什么。");
export const roomNoThisDeviceText = appText("该房间没有这个设备");
export const roomNoThisSceneText = appText("该房间没有这个情景模式");

export interface SpeechCommandMeaning {
  res: typeof SPEECH_SUCCESS;
  intent: typeof CONTROL;
  action: string;
  controlType: string;
  controlName: string;
  roomName: string;
}
export type SpeechSemanticResult =
  | { res: typeof SPEECH_ERROR }
  | { res: typeof SPEECH_SUCCESS; intent: typeof ASK; name: string }
  | SpeechCommandMeaning;

/** The fields that each slot of a command sets. If several slots set the same one, the last is used. */
const SLOT_READERS: Record<string, (slot: Fields) => Partial<SpeechCommandMeaning>> = {
  ...Object.fromEntries(
    [action_dev, action_defence, action_scene].map((name) => [
      name,
      ({ normValue }: Fields) => ({ action: normValue }),
    ]),
  ),
  ...Object.fromEntries(
    [name_device, name_defence, name_scene].map((name) => [
      name,
      ({ value }: Fields) => ({ controlType: name, controlName: value }),
    ]),
  ),
  [name_room]: ({ value }) => ({ roomName: value }),
};

/** Converts the recognizer's result to a simple record. */
export function getSpeechSemanticName({ semantic }: Fields): SpeechSemanticResult {
  const { intent, slots }: Fields = semantic?.[0] ?? {};
  if (!slots?.length) return { res: SPEECH_ERROR };
  if (intent === ASK) return { res: SPEECH_SUCCESS, intent, name: slots[0].normValue };
  if (intent !== CONTROL) return { res: SPEECH_ERROR };
  const fields = slots.map((slot: Fields) => SLOT_READERS[slot["name"]]?.(slot));
  const emptyMeaning = { action: "", controlType: "", controlName: "", roomName: "" };
  return Object.assign({ res: SPEECH_SUCCESS, intent, ...emptyMeaning } as const, ...fields);
}

const NOT_UNDERSTOOD = [
  "苍天无眼，这样高难度的问题还是给我撞上了。",
  "你这不是难为我嘛，不带这样子欺负人的。",
  "我憔悴的小心肝，怎么经得住这一题的摧残。",
  "我那个恨，恨我的盐吃的少了点，桥过得少了点，所以知识也少了点。",
  "知识都是需要不断积累的，为此我一直都在努力哦。",
  "这个问题我们机器要开个会，等商量出结果再告诉你。",
  "为什么我的眼里含着泪水，因为我真的不知道你在说什么。",
  "我现在还小，知道的东西还少。",
  "明知这样会令你失望，但我更不想欺骗你，这个问题我不会。",
  "拉着你的手，看着我的眼，这个问题让我对你无言。",
];

/** Returns a random message for a sentence that wasn't understood. */
export const getErrorText = (): string => appText(NOT_UNDERSTOOD[Math.floor(Math.random() * NOT_UNDERSTOOD.length)]);

const NETWORK = "网络开小差了，请检查您的网络";
const ERRORS = new Map<unknown, string>([
  ...[10120, 20001, 20002, 20003].map((code) => [code, NETWORK] as const),
  [6055, "网关版本过低，请前去升级网关"],
]);

export function speechErrorCodeMessage(code: unknown): string {
  const text = ERRORS.get(code);
  return text ? appText(text) : getErrorText();
}
