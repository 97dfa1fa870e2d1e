import { appText, isEng } from "#app/translation/appText";
import { getBytes } from "./getBytes";
import { lengthMessage, lengthOf } from "./judgeTextInputLength";

interface InputRules {
  /** Labels, as shown. */
  labels: string[];
  /** The most bytes that each field takes; without one it takes any number. */
  limits: (number | undefined)[];
  /** Fields whose limit is told in digits. */
  numeric: boolean[];
  isNullable: boolean;
  say: typeof appText;
}

/** A label is laid out for its place: in the running text of a Chinese message its colon, blanks and unit would disturb. */
function emptyMessage(label: string, say: typeof appText): string {
  const message = label + say("不能为空");
  return say === appText && isEng() ? message.trim() : message.replace(/[:：\s]|\b100ms\b/g, "");
}

/** What is wrong with the first text that breaks a rule. */
export function firstInputError(texts: string[], { labels, limits, numeric, isNullable, say }: InputRules) {
  for (const [place, text] of texts.entries()) {
    const label = labels[place] ?? "";
    const limit = limits[place] ?? Number.POSITIVE_INFINITY;
    if (!isNullable && !text) return emptyMessage(label, say);
    if (getBytes(text) <= limit) continue;
    return numeric[place] ? `${lengthOf(label, say)}${limit}${say("位数")}` : lengthMessage(label, limit, say);
  }
  return undefined;
}
