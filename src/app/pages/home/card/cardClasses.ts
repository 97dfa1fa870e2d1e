import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";
import type { IconState } from "#app/picture/picture";

interface Shown {
  look?: IconState;
  /** Any text counts as on: it says that there is no on or off. */
  switchState: boolean | string;
  isOffLine?: boolean;
}

/** How a device's card looks in its state. */
export const cardClasses = ({ look, switchState, isOffLine }: Shown): string =>
  ["card", !switchState && "off", isOffLine && "gone", look === "alarm" && "alarmed"].filter(Boolean).join(" ");

/** State texts up to this length stand in the larger size. */
const SHORT = 10;

export const stateClasses = (cardState?: string): string =>
  getsActualStrLength(cardState) > SHORT ? "one long" : "one";
