import type { Fields } from "../../../base/records";
import { appText, textAbout } from "../../../translation/appText";
import type { RoundButton } from "./ClimatePanel";
import { stepDegrees } from "./stepDegrees";

interface Steps {
  wish: number;
  range: readonly [lowest: number, highest: number];
  step?: number;
  /** The command for another wish, and the one that turns the device on or off. */
  set(wish: number): Fields;
  turn(): Fields | undefined;
}

/** Warmer, on and off, colder. */
export function stepButtons({ wish, range, step, set, turn }: Steps): RoundButton[] {
  const towards = (isWarmer: boolean) => () => {
    const next = stepDegrees(wish, isWarmer, range, step);
    return next === undefined ? undefined : set(next);
  };
  return [
    { label: appText("上升"), isBare: true, picture: "air_plusTemp", command: towards(true) },
    { label: textAbout("climate", "开关"), isBare: true, picture: "air_switch", command: turn },
    { label: appText("下降"), isBare: true, picture: "air_reduceTemp", command: towards(false) },
  ];
}

/** Locks the keys on the device itself; it says what they are, not what a tap does. */
export const lockButton = (isLocked: unknown, command: () => Fields | undefined): RoundButton => ({
  label: appText(isLocked ? "已锁定" : "未锁定"),
  picture: isLocked ? "air_locking" : "air_unlocking",
  command,
});
