import { opener } from "#app/navigation/opener";

export interface DelayInputs {
  /** Current delay (s). */
  time: number;
  reloadAction(seconds: number): void;
}

/** Opens the page on which the user sets the delay of a step. */
export const openDelay = opener("DLDelayTimeSettingPage");
