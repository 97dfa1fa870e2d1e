import {
  CHANNEL_BOX_KEYPAD,
  CHANNEL_FAN_KEYPAD,
  CHANNEL_TV_KEYPAD,
  COMMON_KEYPAD,
  type Keypad,
  PROJECTOR_KEYPAD,
} from "#app/automation/remote/keypads";
import type { Fields } from "#app/base/records";
import { applianceKinds, keypadKeys } from "./appliances";

/** A button of an old remote. `status` overrides fields of the state that it sends. */
type OldButton = [appliance: string, label: string, status?: Fields];

/** Buttons that have another label on the old remotes. */
const SYNONYMS: Record<string, string> = {
  退出: "返回",
  "频道+": "上一页",
  "频道-": "下一页",
  "音量+": "+",
  "音量-": "-",
};

/** Returns the button of an old remote from which this one was learned, or `undefined` if there is none. */
function findOldButton(appliance: string, label: string): OldButton | undefined {
  // The power buttons of these two appliances are named after the appliance.
  if (label === "电视" || label === "机顶盒") return [label, "开/关"];
  const known = applianceKinds[appliance].keys.find((key) => key.label === label || key.label === SYNONYMS[label]);
  return known && [appliance, known.label];
}

const learnedFrom = (appliance: string, keypad: Keypad, ...untaught: string[]): [number, OldButton][] =>
  keypadKeys(keypad).flatMap(({ label, key }) => {
    const oldButton = untaught.includes(label) ? undefined : findOldButton(appliance, label);
    return oldButton ? [[key, oldButton]] : [];
  });

/** An air conditioner has a button for each degree (℃). `zero` is the number that 0 ℃ would have. */
const degrees = (label: string, zero: number, coldest: number, hottest: number): [number, OldButton][] =>
  Array.from({ length: hottest - coldest + 1 }, (_, index) => {
    const degree = coldest + index;
    return [zero + degree, ["空调", label, { acTemp: degree - 16 }]];
  });

/**
 * Buttons that the IR blaster of the showcase home has learned, by number: all but two of each remote. For the
 * television and the set-top box, the missing ones are those that the old remotes don't have.
 */
export const transponderKeys = new Map<number, OldButton>([
  [4127, ["空调", "开"]],
  [4128, ["空调", "关"]],
  [4129, ["空调", "除湿"]],
  [4130, ["空调", "新风"]],
  ...degrees("制冷", 4081, 17, 30),
  ...degrees("制热", 4096, 16, 29),
  ...learnedFrom("电视", CHANNEL_TV_KEYPAD),
  ...learnedFrom("机顶盒", CHANNEL_BOX_KEYPAD),
  ...learnedFrom("风扇", CHANNEL_FAN_KEYPAD, "左", "右"),
  ...learnedFrom("电视", COMMON_KEYPAD, "左", "右"),
  ...learnedFrom("投影仪", PROJECTOR_KEYPAD, "USB", "自定义"),
]);
