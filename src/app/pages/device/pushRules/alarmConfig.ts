import { parseJson, recordsIn } from "#app/base/parseJson";
import type { DeviceRecord } from "#app/base/records";
import { appText, textAbout } from "#app/translation/appText";

/** In whole degrees Celsius; a rule has one of them or both. */
export interface Bounds {
  min?: number;
  max?: number;
}

/** When the cloud sends its user a message about a thermostat. */
export interface AlarmConfigItem {
  messageType: "temperature";
  compareType: "smartScene";
  /** All but "off" counts as on. */
  switch: string;
  type: "device";
  function: Bounds & { ch: 1 };
  keyword: ["temperature"];
  charType: "double";
}

/** How many rules a device may have. */
export const MAX_RULES = 2;

export const rulesOf = (device: DeviceRecord | undefined): AlarmConfigItem[] =>
  recordsIn(parseJson(device?.alarmConfig)) as AlarmConfigItem[];

export const newRule = ({ min, max }: Bounds): AlarmConfigItem => ({
  messageType: "temperature",
  compareType: "smartScene",
  switch: "on",
  type: "device",
  function: { max, min, ch: 1 },
  keyword: ["temperature"],
  charType: "double",
});

export const isRuleOn = (rule: AlarmConfigItem): boolean => rule.switch !== "off";

export function titleOf(rule: AlarmConfigItem): string {
  const { min, max }: Bounds = { ...rule.function };
  const [temperature, unit] = [appText("温度"), appText("℃")];
  const end = unit + appText("，") + textAbout("rule", "推送消息");
  if (max === undefined) return min === undefined ? "" : `${temperature}≥${min}${end}`;
  return `${min === undefined ? "" : `${min}${unit}≤`}${temperature}≤${max}${end}`;
}

/** A rule to add, to change or to delete. */
export interface RuleChange {
  /** The rule as it was, and its place: of two alike the tapped one is meant. */
  old?: AlarmConfigItem;
  place?: number;
  next?: AlarmConfigItem;
}

/** Where a rule stands by now: as it was, or else with its switch flipped elsewhere. */
function placeOf(rules: AlarmConfigItem[], rule: AlarmConfigItem, before: number): number {
  const isSame = (other: AlarmConfigItem | undefined) => JSON.stringify(other) === JSON.stringify(rule);
  if (isSame(rules[before])) return before;
  const place = rules.findIndex(isSame);
  return place >= 0 ? place : rules.findIndex((other) => titleOf(other) === titleOf(rule));
}

/**
 * The list after a change. Without an `old` that is still there `next` is added, without a `next` the old one goes. Nothing
 * when there is no room.
 */
export function replaceRule(
  rules: AlarmConfigItem[],
  { old, place: before = -1, next }: RuleChange,
): AlarmConfigItem[] | undefined {
  const news = next ? [next] : [];
  const place = old ? placeOf(rules, old, before) : -1;
  if (place >= 0) return rules.toSpliced(place, 1, ...news);
  return next && rules.length >= MAX_RULES ? undefined : [...rules, ...news];
}
