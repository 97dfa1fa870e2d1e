import { opener } from "#app/navigation/opener";

export interface ZoneDelay {
  minuteValue: number;
  secondValue: number;
  settingDelayTime(minutes: number, seconds: number): void;
}

/** Lets the user say how long a zone waits once it is armed, and before its alarm. */
export const openZoneDelay = opener("SecurityLinkageDelayTime");
