import { opener } from "#app/navigation/opener";
import type { TemperatureRange } from "./openProgram";
import type { TimePeriod } from "./timeControlSet";

export interface PeriodInputs {
  /** The period to edit. Defaults to a new one. */
  data?: TimePeriod;
  range: TemperatureRange;
  callBack(period: TimePeriod): void;
}

export const openPeriod = opener("ElecFloorHeatingTemControlPanelAddTimePage");
