import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { KeyAction } from "./KeyPress";

/** Returns the action of a key that stores controls: toggles a single device, or sets all devices of a scene. */
export function keyActionByControls(key: Fields | undefined): KeyAction | undefined {
  const controls = recordsIn(key?.["button_ctrls"]);
  if (controls.length === 0) return undefined;
  if (sameId(key!["button_mode"], 1)) return { controls };
  return { toggles: controls.map(({ deviceKey, ch }) => ({ deviceKey, channel: ch })) };
}
