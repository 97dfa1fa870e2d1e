import { toastShow } from "../../base/toast";
import { appText } from "../../translation/appText";
import { getBytes } from "./getBytes";

/** What to say of a text that is longer than `limit` bytes. */
export const lengthMessage = (label: string, limit: number, say = appText): string =>
  `${label}${say("最大长度为")}${limit / 2}${say("个汉字或")}${limit}${say("个字母")}`;

/** Whether a name is too long, which the user is told. `label` is translated already. */
export function judgeTextInputLength(label: string, text: string, maxBytes: number): boolean {
  const isTooLong = getBytes(text) > maxBytes;
  if (isTooLong) toastShow(lengthMessage(label, maxBytes));
  return isTooLong;
}
