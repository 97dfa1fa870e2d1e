import { opener } from "#app/navigation/opener";
import type { AlarmConfigItem, Bounds } from "./alarmConfig";

export interface AlarmConfigInputs {
  /** 0 adds a rule, 1 edits one. */
  typeInfo: 0 | 1;
  /** The bounds of the rule to edit. */
  fun: Bounds;
  /** The rules as they were at the tap. */
  deviceAlarmConfig: AlarmConfigItem[];
  /** Which of them is edited. */
  index?: number;
  deviceKey: string;
}

export const openAlarmConfig = opener("AlarmConfigPage");
