import type { Navigator } from "#app/navigation/stack";

export interface DelayEdit {
  /** Seconds. */
  time: number;
  reloadAction(seconds: number): void;
}

/** Lets the user say how long a step waits. */
export const openDelay = (navigator: Navigator, edit: DelayEdit): void =>
  navigator.push({ name: "DLDelayTimeSettingPage", component: "DLDelayTimeSettingPage", params: edit });
