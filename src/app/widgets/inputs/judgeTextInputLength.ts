import { toastShow } from "#app/base/toast";
import { appText, isEng } from "#app/translation/appText";
import { getBytes } from "./getBytes";

/** The beginning of what is said of a length. English makes a sentence of it, without the colon of a laid-out label. */
export const lengthOf = (label: string, say = appText): string =>
  (say === appText && isEng() ? label.replace(/[:\s]+$/, "") || "This" : label) + say("最大长度为");

/** What to say of a text that is longer than `limit` bytes: who writes with letters is told letters alone. */
export const lengthMessage = (label: string, limit: number, say = appText): string =>
  `${lengthOf(label, say)}${say === appText && isEng() ? "" : limit / 2 + say("个汉字或")}${limit}${say("个字母")}`;

/** Whether a name is too long, which the user is told. `label` is translated already. */
export function judgeTextInputLength(label: string, text: string, maxBytes: number): boolean {
  const isTooLong = getBytes(text) > maxBytes;
  if (isTooLong) toastShow(lengthMessage(label, maxBytes));
  return isTooLong;
}
