import { getsActualStrLength } from "#app/catalogue/DataConvertCenter";
import type { IconState } from "#app/picture/picture";

interface CardState {
  look?: IconState;
  /** Any string is treated as on: it means that the device has no on/off state. */
  switchState: boolean | string;
  isOffLine?: boolean;
  isStale?: boolean;
}

/** Returns the CSS classes of a device's card for its state. */
export const cardClasses = ({ look, switchState, isOffLine, isStale }: CardState): string =>
  ["card", !switchState && "off", isOffLine && "gone", look === "alarm" && "alarmed", isStale && "stale"]
    .filter(Boolean)
    .join(" ");

/** Maximum length of a state text in the larger font. */
const MAX_SHORT_LENGTH = 10;

export const stateClasses = (cardState?: string): string =>
  getsActualStrLength(cardState) > MAX_SHORT_LENGTH ? "one long" : "one";
