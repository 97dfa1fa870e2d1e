import { appText, isEng } from "#app/translation/appText";
import { getBytes } from "./getBytes";
import { lengthErrorStart, lengthMessage } from "./judgeTextInputLength";

interface InputRules {
  /** Labels, as shown. */
  labels: string[];
  /** Maximum length of each field in bytes, `undefined` for no limit. */
  limits: (number | undefined)[];
  /** Whether the error shows the limit of a field as a number of digits. */
  numeric: boolean[];
  isNullable: boolean;
  translate: typeof appText;
}

/** Returns the error for an empty field. A Chinese sentence can't contain the colon, blanks and unit of the label. */
function emptyMessage(label: string, translate: typeof appText): string {
  const message = label + translate("不能为空");
  return translate === appText && isEng() ? message.trim() : message.replace(/[:：\s]|\b100ms\b/g, "");
}

/** Returns the error of the first text that isn't valid, `undefined` if all are. */
export function firstInputError(texts: string[], { labels, limits, numeric, isNullable, translate }: InputRules) {
  for (const [index, text] of texts.entries()) {
    const label = labels[index] ?? "";
    const limit = limits[index] ?? Number.POSITIVE_INFINITY;
    if (!isNullable && !text) return emptyMessage(label, translate);
    if (getBytes(text) <= limit) continue;
    return numeric[index]
      ? `${lengthErrorStart(label, translate)}${limit}${translate("位数")}`
      : lengthMessage(label, limit, translate);
  }
  return undefined;
}
