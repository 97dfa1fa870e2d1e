import { appText, textAbout } from "#app/translation/appText";
import { getBytes } from "#app/widgets/inputs/getBytes";
import { hasEmoji } from "#app/widgets/inputs/hasEmoji";
import { nameLimits } from "#app/widgets/inputs/nameLimits";

/** What is wrong with a new device's name. That there is none is said on its own: other questions may come between. */
export const deviceNameErrors = (name: string): (string | false)[] => [
  hasEmoji(name) && appText("名称不能包含Emoji表情"),
  getBytes(name) > nameLimits.newDevice && textAbout("device", "名称过长"),
];
