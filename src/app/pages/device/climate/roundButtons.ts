import type { Fields } from "#app/base/records";
import { climateWord } from "#app/catalogue/climateWords";
import { appText, textInContext } from "#app/translation/appText";
import type { RoundButton } from "./ClimatePanel";
import { stepDegrees } from "./stepDegrees";

interface Steps {
  target: number;
  range: readonly [lowest: number, highest: number];
  step?: number;
  /** `set` returns the command for another target temperature, `powerCommand` the one that switches the device on or off. */
  set(target: number): Fields;
  powerCommand(): Fields | undefined;
}

export const powerButton = (command: () => Fields | undefined): RoundButton => ({
  label: textInContext("climate", "开关"),
  picture: "air_switch",
  isPower: true,
  command,
});

/** Returns the buttons for warmer, on and off, and colder. */
export function stepButtons({ target, range, step, set, powerCommand }: Steps): RoundButton[] {
  const towards = (isWarmer: boolean) => () => {
    const next = stepDegrees(target, isWarmer, range, step);
    return next === undefined ? undefined : set(next);
  };
  return [
    { label: appText("上升"), isBare: true, picture: "air_plusTemp", command: towards(true) },
    { ...powerButton(powerCommand), isBare: true },
    { label: appText("下降"), isBare: true, picture: "air_reduceTemp", command: towards(false) },
  ];
}

export const climateWordOptions = (words: readonly string[]) =>
  words.map((value) => ({ title: climateWord(value), value }));

type ChoiceSheet = Omit<NonNullable<RoundButton["choiceSheet"]>, "title">;

export const modeButton = (choiceSheet: ChoiceSheet): RoundButton => ({
  label: appText("模式"),
  picture: "air_type",
  choiceSheet: { title: "选择模式", ...choiceSheet },
});

export const speedButton = (
  speeds: readonly string[],
  current: unknown,
  command: (speed: string) => Fields,
): RoundButton => ({
  label: appText("风速"),
  picture: "air_windspeed",
  choiceSheet: { title: "选择风速", choices: climateWordOptions(speeds), current: climateWord(current), command },
});

/**
 * Returns the button that locks the buttons on the device itself. Its label shows the current state, not the effect of
 * a tap.
 */
export const lockButton = (isLocked: unknown, command: () => Fields | undefined): RoundButton => ({
  id: "lock",
  label: appText(isLocked ? "已锁定" : "未锁定"),
  picture: isLocked ? "air_locking" : "air_unlocking",
  command,
});
