import {
  CHANNEL_BOX_KEYPAD,
  CHANNEL_FAN_KEYPAD,
  CHANNEL_TV_KEYPAD,
  COMMON_KEYPAD,
  type Keypad,
  PROJECTOR_KEYPAD,
} from "#app/automation/remote/keypads";
import type { Fields } from "#app/base/records";
import { applianceKinds, keysOf } from "./appliances";

/** A button of an old remote, with the state that it sends if that isn't the next one. */
type OldButton = [appliance: string, label: string, status?: Fields];

/** What some buttons are called on the old remotes. */
const SYNONYMS: Record<string, string> = {
  退出: "返回",
  "频道+": "上一页",
  "频道-": "下一页",
  "音量+": "+",
  "音量-": "-",
};

/** Returns the button of an old remote that this one was learned from; `undefined` if the old remote has none for it. */
function findOldButton(appliance: string, label: string): OldButton | undefined {
  // These two buttons switch the appliance that they are named after.
  if (label === "电视" || label === "机顶盒") return [label, "开/关"];
  const known = applianceKinds[appliance].keys.find((key) => key.label === label || key.label === SYNONYMS[label]);
  return known && [appliance, known.label];
}

const learnedFrom = (appliance: string, keypad: Keypad, ...untaught: string[]): [number, OldButton][] =>
  keysOf(keypad).flatMap(({ label, key }) => {
    const oldButton = untaught.includes(label) ? undefined : findOldButton(appliance, label);
    return oldButton ? [[key, oldButton]] : [];
  });

/** An air conditioner has a button for each degree (℃), numbered from `zero` on. */
const degrees = (label: string, zero: number, coldest: number, hottest: number): [number, OldButton][] =>
  Array.from({ length: hottest - coldest + 1 }, (_, index) => {
    const degree = coldest + index;
    return [zero + degree, ["空调", label, { acTemp: degree - 16 }]];
  });

/**
 * The buttons that a transponder has learned before it came into the show home, by their numbers: all but two of each
 * remote. The old remotes of television and set-top box lack the two that are missing there.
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
