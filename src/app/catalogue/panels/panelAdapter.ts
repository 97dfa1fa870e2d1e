import type { DeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";
import { SCENE_KEY } from "./keyTypes";
import { type TerminalKey, terminalKeyAt } from "./terminalPanel";

/** An adapter stores the actions for a short and a long press as two screens. */
export const SHORT_PRESS = 1;
export const LONG_PRESS = 2;

/** Default names of the eight buttons. */
const NAMES = ["回家", "离家", "用餐", "会客", "筒灯", "灯带", "纱帘", "布帘"];

/** Returns all buttons of an adapter in their order, including those without an action. */
export const adapterKeys = (adapter: DeviceRecord, press: number): TerminalKey[] =>
  NAMES.map((name, index) => ({
    button_id: index + 1,
    button_name: appText(name),
    ...terminalKeyAt(adapter, press, index + 1),
  }));

/** Returns what a button controls, `undefined` if it has no action yet. */
export function keyActionType({ button_type }: TerminalKey): "scene" | "device" | undefined {
  if (button_type === undefined || button_type === null) return undefined;
  return sameId(button_type, SCENE_KEY) ? "scene" : "device";
}
