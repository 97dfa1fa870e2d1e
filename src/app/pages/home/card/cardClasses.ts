import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";
import type { IconState } from "#app/picture/picture";

interface Shown {
  look?: IconState;
  /** Any string is treated as on: it means that the device has no on/off state. */
  switchState: boolean | string;
  isOffLine?: boolean;
}

/** Returns the CSS classes of a device's card for its state. */
export const cardClasses = ({ look, switchState, isOffLine }: Shown): string =>
  ["card", !switchState && "off", isOffLine && "gone", look === "alarm" && "alarmed"].filter(Boolean).join(" ");

/** Maximum length of a state text in the larger font. */
const SHORT = 10;

export const stateClasses = (cardState?: string): string =>
  getsActualStrLength(cardState) > SHORT ? "one long" : "one";
