import { appText } from "#app/translation/appText";
import { hasEmoji } from "./hasEmoji";
import { lengthMessage } from "./judgeTextInputLength";

export interface NameRule {
  /** Error for an empty name. */
  none: string;
  /** Maximum length. A character above U+00FF counts as `weight` letters (default: 2). */
  limit?: number;
  weight?: number;
  /** Error for a name that is too long. Defaults to a text with the limit and `label` (default: "button name"). */
  tooLong?: string;
  label?: string;
  /** Pattern that the name must match, and the error if it doesn't. */
  pattern?: [pattern: RegExp, error: string];
  /** Shown next to the field, for a rule that users wouldn't expect. */
  hint?: string;
  /** Error for a name with an emoji that the cloud rejects. */
  emoji?: string;
  /** A button without a name is named after its icon: users may be unable to type a text that the panel can show. */
  isGiven?: boolean;
}

const DEVICE_KEY = "按键名称";
const KEY = "请输入按键名称";
const EMOJI = "名称不能包含Emoji表情";
const TWO_CHARACTERS = "请输入2个中文字符";
const PLAIN: NameRule["pattern"] = [/^[\u4e00-\u9fa5A-Za-z\d]*$/, "名称仅支持汉字、字母、数字"];

/** Rules for names on wall panels. */
export const nameRules = {
  specialScreen: { none: "名称不能为空", limit: 8, tooLong: "名称不能超过8个字母或4个汉字" },
  message: {
    none: "请输入要发送的内容",
    emoji: "不能包含特殊字符，请输入中文、字母或数字",
    limit: 50,
    tooLong: "最多输入25个汉字",
  },
  stemKey: { none: "请输入名称", limit: 16, weight: 4, tooLong: "名称最长4个汉字或16个字母" },
  oldStemKey: { none: "请输入名称", limit: 8, weight: 4, tooLong: "名称最长2个汉字或8个字母" },
  adapterKey: { none: KEY, emoji: EMOJI, limit: 8 },
  dryContact: { none: "请输入名称", limit: 15, weight: 3, tooLong: "名称最长5个汉字或15个字母" },
  multifunctionKey: {
    none: KEY,
    pattern: [/^[\u4e00-\u9fa5]{2}$/, TWO_CHARACTERS],
    hint: TWO_CHARACTERS,
    isGiven: true,
  },
  sevenInchDevice: { none: KEY, limit: 12, label: DEVICE_KEY },
  fourInchDevice: { none: KEY, emoji: EMOJI, pattern: PLAIN, limit: 8, label: DEVICE_KEY },
  adapterDevice: { none: KEY, emoji: EMOJI, limit: 8, label: DEVICE_KEY },
  sevenInchScreen: { none: "输入屏幕名称", limit: 12, label: "屏幕名称" },
  terminalKey: { none: KEY, emoji: EMOJI, pattern: PLAIN, limit: 8 },
  sevenInchReport: { none: KEY, limit: 10 },
  fourInchScreen: { none: "输入屏幕名称", emoji: EMOJI, limit: 8, label: "屏幕名称" },
} satisfies Record<string, NameRule>;

const weightOf = (text: string, weight: number): number =>
  text.length + (text.match(/[\u0100-\uffff]/g) ?? []).length * (weight - 1);

/** Shortens a name until it matches a rule, to suggest it to the user. Text in letters is cut between words. */
export function shortenName(rule: NameRule, name: string): string {
  const fits = (text: string) => !nameError(rule, text);
  const isAllowed = (character: string) => fits(character) || fits(character.repeat(2));
  const words = name.match(/\p{Script=Han}|[^\p{Script=Han}\s]+|\s+/gu) ?? [];
  const allowed = words.map((word) => [...word].filter(isAllowed).join(""));
  while (allowed.length > 0 && !fits(allowed.join("").trim())) allowed.pop();
  return allowed.join("").trim();
}

/** Returns the error of a name, `undefined` if it is valid. */
export function nameError(
  { none, limit = Number.POSITIVE_INFINITY, weight = 2, tooLong, label = "按键名", pattern, emoji }: NameRule,
  name: string,
): string | undefined {
  if (!name) return appText(none);
  if (emoji && hasEmoji(name)) return appText(emoji);
  if (pattern && !pattern[0].test(name)) return appText(pattern[1]);
  if (weightOf(name, weight) <= limit) return undefined;
  return tooLong ? appText(tooLong) : lengthMessage(appText(label), limit);
}
