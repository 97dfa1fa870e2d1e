import { appText } from "#app/translation/appText";
import { hasEmoji } from "./hasEmoji";
import { lengthMessage } from "./judgeTextInputLength";

export interface NameRule {
  /** Said when there is no name. */
  none: string;
  /** So much it may weigh, a character beyond Latin as much as `weight` letters (2). */
  limit?: number;
  weight?: number;
  /** Said when it weighs more. Without it the limit is told, as that of a key's name or what `label` says. */
  tooLong?: string;
  label?: string;
  /** What the name has to look like, and what is said when it doesn't. */
  form?: [form: RegExp, fault: string];
  /** Told beside the field, where nobody would guess it. */
  hint?: string;
  /** Said of the pictures that the cloud doesn't take. */
  emoji?: string;
  /** A key without a name is called after its picture: its user may not write what the panel can show. */
  isGiven?: boolean;
}

const DEVICE_KEY = "按键名称";
const KEY = "请输入按键名称";
const EMOJI = "名称不能包含Emoji表情";
const TWO_CHARACTERS = "请输入2个中文字符";
const PLAIN: NameRule["form"] = [/^[\u4e00-\u9fa5A-Za-z\d]*$/, "名称仅支持汉字、字母、数字"];

/** What may be called how, on wall panels. */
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
  multifunctionKey: { none: KEY, form: [/^[\u4e00-\u9fa5]{2}$/, TWO_CHARACTERS], hint: TWO_CHARACTERS, isGiven: true },
  sevenInchDevice: { none: KEY, limit: 12, label: DEVICE_KEY },
  fourInchDevice: { none: KEY, emoji: EMOJI, form: PLAIN, limit: 8, label: DEVICE_KEY },
  adapterDevice: { none: KEY, emoji: EMOJI, limit: 8, label: DEVICE_KEY },
  sevenInchScreen: { none: "输入屏幕名称", limit: 12, label: "屏幕名称" },
  terminalKey: { none: KEY, emoji: EMOJI, form: PLAIN, limit: 8 },
  sevenInchReport: { none: KEY, limit: 10 },
  fourInchScreen: { none: "输入屏幕名称", emoji: EMOJI, limit: 8, label: "屏幕名称" },
} satisfies Record<string, NameRule>;

const weightOf = (text: string, weight: number): number =>
  text.length + (text.match(/[\u0100-\uffff]/g) ?? []).length * (weight - 1);

/** As much of a name as a rule allows, to be proposed; what is written with letters is cut between words. */
export function shortenName(rule: NameRule, name: string): string {
  const fits = (text: string) => !nameError(rule, text);
  const isAllowed = (character: string) => fits(character) || fits(character.repeat(2));
  const words = name.match(/\p{Script=Han}|[^\p{Script=Han}\s]+|\s+/gu) ?? [];
  const allowed = words.map((word) => [...word].filter(isAllowed).join(""));
  while (allowed.length > 0 && !fits(allowed.join("").trim())) allowed.pop();
  return allowed.join("").trim();
}

/** What is wrong with a name, if something is. */
export function nameError(
  { none, limit = Number.POSITIVE_INFINITY, weight = 2, tooLong, label = "按键名", form, emoji }: NameRule,
  name: string,
): string | undefined {
  if (!name) return appText(none);
  if (emoji && hasEmoji(name)) return appText(emoji);
  if (form && !form[0].test(name)) return appText(form[1]);
  if (weightOf(name, weight) <= limit) return undefined;
  return tooLong ? appText(tooLong) : lengthMessage(appText(label), limit);
}
