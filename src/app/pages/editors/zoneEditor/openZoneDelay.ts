import type { Navigator } from "#app/navigation/stack";

export interface ZoneDelay {
  minuteValue: number;
  secondValue: number;
  settingDelayTime(minutes: number, seconds: number): void;
}

/** Lets the user say how long a zone waits once it is armed, and before its alarm. */
export const openZoneDelay = (navigator: Navigator, delay: ZoneDelay): void =>
  navigator.push({ name: "SecurityLinkageDelayTime", component: "SecurityLinkageDelayTime", params: delay });
