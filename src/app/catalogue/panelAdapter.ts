import { recordsIn } from "../base/parseJson";
import type { DeviceRecord } from "../base/records";
import { sameId } from "../base/sameId";
import { appText } from "../translation/appText";
import { SCENE, type TerminalKey, terminalScreens } from "./terminalPanel";

/** An adapter keeps what its keys do at a short press and at a long one as two screens. */
export const SHORT_PRESS = 1;
export const LONG_PRESS = 2;

/** What its eight keys are called as long as they do nothing. */
const NAMES = ["回家", "离家", "用餐", "会客", "筒灯", "灯带", "纱帘", "布帘"];

/** The keys of an adapter as they lie on it, also those that do nothing yet. */
export function adapterKeys(adapter: DeviceRecord, press: number): TerminalKey[] {
  const stored = terminalScreens(adapter)
    .filter(({ screen_id }) => sameId(screen_id, press))
    .flatMap(({ button_list }) => recordsIn(button_list) as unknown as TerminalKey[]);
  return NAMES.map((name, place) => {
    const own = stored.filter(({ button_id }) => sameId(button_id, place + 1));
    return Object.assign({ button_id: place + 1, button_name: appText(name) }, ...own);
  });
}

/** What a key does; one that was never set has nothing to do. */
export function deedOf({ button_type }: TerminalKey): "scene" | "device" | undefined {
  if (button_type === undefined || button_type === null) return undefined;
  return sameId(button_type, SCENE) ? "scene" : "device";
}
