import type { Fields } from "../../../base/records";
import { climateWord } from "../../../catalogue/climateWords";
import { appText } from "../../../translation/appText";
import type { ClimateChoice, RoundButton } from "./ClimatePanel";
import { stepDegrees } from "./stepDegrees";

interface Steps {
  wish: number;
  range: readonly [lowest: number, highest: number];
  step?: number;
  /** The command for another wish, and the one that turns the device on or off. */
  set(wish: number): Fields;
  turn(): Fields | undefined;
}

/** On and off by turns. */
export const powerButton = (command: () => Fields | undefined): RoundButton => ({
  label: appText("开关").trim(),
  picture: "air_switch",
  command,
});

/** Warmer, on and off, colder. */
export function stepButtons({ wish, range, step, set, turn }: Steps): RoundButton[] {
  const towards = (isWarmer: boolean) => () => {
    const next = stepDegrees(wish, isWarmer, range, step);
    return next === undefined ? undefined : set(next);
  };
  return [
    { label: appText("上升"), isBare: true, picture: "air_plusTemp", command: towards(true) },
    { ...powerButton(turn), isBare: true },
    { label: appText("下降"), isBare: true, picture: "air_reduceTemp", command: towards(false) },
  ];
}

/** Locks the keys on the device itself; it says what they are, not what a tap does. */
export const lockButton = (isLocked: unknown, command: () => Fields | undefined): RoundButton => ({
  id: "lock",
  label: appText(isLocked ? "已锁定" : "未锁定"),
  picture: isLocked ? "air_locking" : "air_unlocking",
  command,
});

type Command<Value> = (value: Value) => Fields | undefined;

export const modeButton = <Value>(choices: readonly ClimateChoice[], command: Command<Value>): RoundButton => ({
  id: "mode",
  label: appText("模式"),
  picture: "air_type",
  ask: { title: "选择模式", choices, command },
});

export const speedButton = <Value>(choices: readonly ClimateChoice[], command: Command<Value>): RoundButton => ({
  label: appText("风速"),
  picture: "air_windspeed",
  ask: { title: "选择风速", choices, command },
});

/** Choices among words that the device knows. */
export const wordChoices = (words: readonly string[]): ClimateChoice[] =>
  words.map((value) => ({ title: climateWord(value), value }));
