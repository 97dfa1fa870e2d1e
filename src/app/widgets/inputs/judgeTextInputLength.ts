import { toastShow } from "#app/base/toast";
import { appText, isEng } from "#app/translation/appText";
import { getBytes } from "./getBytes";

/** Returns the start of an error about the length. The English one is a sentence, without the colon of the label. */
export const lengthErrorStart = (label: string, translate = appText): string =>
  (translate === appText && isEng() ? label.replace(/[:\s]+$/, "") || "This" : label) + translate("最大长度为");

/** Returns the error for a text that is longer than `limit` bytes. The English one only mentions letters. */
export const lengthMessage = (label: string, limit: number, translate = appText): string =>
  `${lengthErrorStart(label, translate)}${translate === appText && isEng() ? "" : limit / 2 + translate("个汉字或")}${limit}${translate("个字母")}`;

/** Returns whether a name is too long, and shows a toast if it is. `label` must be translated already. */
export function judgeTextInputLength(label: string, text: string, maxBytes: number): boolean {
  const isTooLong = getBytes(text) > maxBytes;
  if (isTooLong) toastShow(lengthMessage(label, maxBytes));
  return isTooLong;
}
