import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { KeyAction } from "./KeyPress";

export const SCENE_KEY = 0;
export const REPORT_KEY = 255;

/** Returns the action of a key that stores its type. `reported` is the number by which linkages identify the key. */
export function keyActionByType(button: Fields | undefined, reported: number): KeyAction | undefined {
  if (button?.["button_type"] === undefined) return undefined;
  const type = Number(button["button_type"]);
  if (type === REPORT_KEY) return { report: { button_id: reported } };
  if (type === SCENE_KEY) return { actions: recordsIn(button["scene_mode_ctrl_collection"]) };
  const { button_deviceKey: deviceKey, button_channel: channel, button_channel_2: outdoorAddr } = button;
  return { toggles: [{ deviceKey, channel, outdoorAddr }] };
}
