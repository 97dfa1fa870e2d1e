import { opener } from "#app/navigation/opener";

export interface DelayEdit {
  /** Seconds. */
  time: number;
  reloadAction(seconds: number): void;
}

/** Lets the user say how long a step waits. */
export const openDelay = opener("DLDelayTimeSettingPage");
