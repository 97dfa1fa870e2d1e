import { opener } from "#app/navigation/opener";

export interface ZoneDelayInputs {
  minuteValue: number;
  secondValue: number;
  settingDelayTime(minutes: number, seconds: number): void;
}

/** Opens the page on which the user sets the delay of a zone, which applies after arming and before the alarm. */
export const openZoneDelay = opener("SecurityLinkageDelayTime");
