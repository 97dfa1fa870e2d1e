import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { KeyAction } from "./KeyPress";

/** What a key does that keeps controls: a single device is switched over, in a scene each does as told. */
export function keyActionByControls(key: Fields | undefined): KeyAction | undefined {
  const controls = recordsIn(key?.["button_ctrls"]);
  if (controls.length === 0) return undefined;
  if (sameId(key!["button_mode"], 1)) return { controls };
  return { toggles: controls.map(({ deviceKey, ch }) => ({ deviceKey, channel: ch })) };
}
