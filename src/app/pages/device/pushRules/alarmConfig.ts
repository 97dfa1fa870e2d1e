import { parseJson, recordsIn } from "#app/base/parseJson";
import type { DeviceRecord } from "#app/base/records";
import { appText, textInContext } from "#app/translation/appText";

/** In whole ℃. A rule has one of them or both. */
export interface Bounds {
  min?: number;
  max?: number;
}

/** A rule for push notifications about a thermostat. */
export interface AlarmConfigItem {
  messageType: "temperature";
  compareType: "smartScene";
  /** Any value except "off" means on. */
  switch: string;
  type: "device";
  function: Bounds & { ch: 1 };
  keyword: ["temperature"];
  charType: "double";
}

/** Maximum number of rules per device. */
export const MAX_RULES = 2;

export const rulesOf = (device: DeviceRecord | undefined): AlarmConfigItem[] =>
  recordsIn(parseJson(device?.alarmConfig)) as AlarmConfigItem[];

export const createRule = ({ min, max }: Bounds): AlarmConfigItem => ({
  messageType: "temperature",
  compareType: "smartScene",
  switch: "on",
  type: "device",
  function: { max, min, ch: 1 },
  keyword: ["temperature"],
  charType: "double",
});

export const isRuleOn = (rule: AlarmConfigItem): boolean => rule.switch !== "off";

export function ruleTitle(rule: AlarmConfigItem): string {
  const { min, max }: Bounds = { ...rule.function };
  const [temperature, unit] = [appText("温度"), appText("℃")];
  const end = unit + appText("，") + textInContext("rule", "推送消息");
  if (max === undefined) return min === undefined ? "" : `${temperature}≥${min}${end}`;
  return `${min === undefined ? "" : `${min}${unit}≤`}${temperature}≤${max}${end}`;
}

/** A rule to add, to change or to delete. */
export interface RuleChange {
  /** The original rule and its index, which selects one of two identical rules. */
  old?: AlarmConfigItem;
  index?: number;
  next?: AlarmConfigItem;
}

/**
 * Returns the current index of a rule, -1 if there is none. If no rule is identical, one with the same bounds matches,
 * because another phone may have switched it.
 */
function currentIndex(rules: AlarmConfigItem[], rule: AlarmConfigItem, previousIndex: number): number {
  const isSame = (other: AlarmConfigItem | undefined) => JSON.stringify(other) === JSON.stringify(rule);
  if (isSame(rules[previousIndex])) return previousIndex;
  const index = rules.findIndex(isSame);
  return index >= 0 ? index : rules.findIndex((other) => ruleTitle(other) === ruleTitle(rule));
}

/**
 * Returns the list after a change. `next` is added if `old` is missing or was deleted, `old` is deleted if `next` is
 * missing. Returns `undefined` if the list is full.
 */
export function applyRuleChange(
  rules: AlarmConfigItem[],
  { old, index: previousIndex = -1, next }: RuleChange,
): AlarmConfigItem[] | undefined {
  const added = next ? [next] : [];
  const index = old ? currentIndex(rules, old, previousIndex) : -1;
  if (index >= 0) return rules.toSpliced(index, 1, ...added);
  return next && rules.length >= MAX_RULES ? undefined : [...rules, ...added];
}
