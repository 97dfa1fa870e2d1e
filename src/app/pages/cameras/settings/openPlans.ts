import type { AlarmRule } from "#app/communication/cameras/LeChange";
import { opener } from "#app/navigation/opener";

export interface PlanInputs {
  /** The maker's serial number of the camera. */
  deviceId: string;
  alarmRules: readonly AlarmRule[];
  /** A simple camera, whose rules can't hold just once. */
  isTF1: boolean;
  /** Called once the camera has taken the new plan. */
  successAction(): void;
}

/** When a camera raises motion alarms. */
export const openAlarmPlan = opener("ModifyLCAlarmPlanPages");

export interface RuleInputs {
  /** The rule to change; without it a new one. */
  alarm?: AlarmRule;
  isTF1: boolean;
  getAlarm(alarm: AlarmRule): void;
}

export const openAlarmRule = opener("LCAlarmPlansEditAndAddPages");
