import type { DeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { appText } from "#app/translation/appText";
import { SCENE_KEY } from "./keyTypes";
import { type TerminalKey, terminalKeyAt } from "./terminalPanel";

/** An adapter keeps what its keys do at a short press and at a long one as two screens. */
export const SHORT_PRESS = 1;
export const LONG_PRESS = 2;

/** What its eight keys are called as long as they do nothing. */
const NAMES = ["回家", "离家", "用餐", "会客", "筒灯", "灯带", "纱帘", "布帘"];

/** The keys of an adapter as they lie on it, also those that do nothing yet. */
export const adapterKeys = (adapter: DeviceRecord, press: number): TerminalKey[] =>
  NAMES.map((name, place) => ({
    button_id: place + 1,
    button_name: appText(name),
    ...terminalKeyAt(adapter, press, place + 1),
  }));

/** What a key does; one that was never set has nothing to do. */
export function keyActionType({ button_type }: TerminalKey): "scene" | "device" | undefined {
  if (button_type === undefined || button_type === null) return undefined;
  return sameId(button_type, SCENE_KEY) ? "scene" : "device";
}
