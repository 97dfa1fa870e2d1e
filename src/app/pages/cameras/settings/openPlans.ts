import type { AlarmRule } from "#app/communication/cameras/LeChange";
import { opener } from "#app/navigation/opener";

export interface PlanInputs {
  /** The vendor's serial number of the camera. */
  deviceId: string;
  alarmRules: readonly AlarmRule[];
  /** A simple camera, whose rules can't apply only once. */
  isTF1: boolean;
  /** Called when the camera has accepted the new plan. */
  successAction(): void;
}

/** Opens the page to edit when a camera raises motion alarms. */
export const openAlarmPlan = opener("ModifyLCAlarmPlanPages");

export interface RuleInputs {
  /** The rule to edit. If omitted, a new one is added. */
  alarm?: AlarmRule;
  isTF1: boolean;
  getAlarm(alarm: AlarmRule): void;
}

export const openAlarmRule = opener("LCAlarmPlansEditAndAddPages");
