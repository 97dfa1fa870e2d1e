import type { SensorItem } from "#app/automation/zoneSensors";
import { opener } from "#app/navigation/opener";

export interface SensorChoice {
  selectDeviceList: readonly SensorItem[];
  /** Gets all that is chosen once the user has saved it; it may be nothing. */
  getCondition(items: SensorItem[]): void;
}

/** Lets the user choose what starts a zone's alarm. */
export const openSensorChoice = opener("SecurityLinkTrigger");
