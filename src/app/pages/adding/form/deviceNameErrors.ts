import { appText, textInContext } from "#app/translation/appText";
import { getBytes } from "#app/widgets/inputs/getBytes";
import { hasEmoji } from "#app/widgets/inputs/hasEmoji";
import { nameLimits } from "#app/widgets/inputs/nameLimits";

/**
 * Returns the errors of a new device's name. An empty name is checked separately, because other checks may come in
 * between.
 */
export const deviceNameErrors = (name: string): (string | false)[] => [
  hasEmoji(name) && appText("名称不能包含Emoji表情"),
  getBytes(name) > nameLimits.newDevice && textInContext("device", "名称过长"),
];
