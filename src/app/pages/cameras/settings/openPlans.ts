import type { AlarmRule } from "#app/communication/cameras/LeChange";
import type { Navigator } from "#app/navigation/stack";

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
export const openAlarmPlan = (navigator: Navigator, plan: PlanInputs): void =>
  navigator.push({ name: "ModifyLCAlarmPlanPages", component: "ModifyLCAlarmPlanPages", params: plan });

export interface RuleInputs {
  /** The rule to change; without it a new one. */
  alarm?: AlarmRule;
  isTF1: boolean;
  getAlarm(alarm: AlarmRule): void;
}

export const openAlarmRule = (navigator: Navigator, rule: RuleInputs): void =>
  navigator.push({ name: "LCAlarmPlansEditAndAddPages", component: "LCAlarmPlansEditAndAddPages", params: rule });
