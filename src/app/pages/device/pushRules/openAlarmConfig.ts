import { opener } from "#app/navigation/opener";
import type { AlarmConfigItem, Bounds } from "./alarmConfig";

export interface AlarmConfigInputs {
  /** 0 adds a rule, 1 edits one. */
  typeInfo: 0 | 1;
  /** Bounds of the rule to edit. */
  fun: Bounds;
  /** The rules at the time of the tap. */
  deviceAlarmConfig: AlarmConfigItem[];
  /** Index of the rule to edit. */
  index?: number;
  deviceKey: string;
}

export const openAlarmConfig = opener("AlarmConfigPage");
