import type { SensorItem } from "#app/automation/zoneSensors";
import { opener } from "#app/navigation/opener";

export interface SensorChoiceInputs {
  selectDeviceList: readonly SensorItem[];
  /** Called with all selected sensors when the user saves. The list may be empty. */
  getCondition(items: SensorItem[]): void;
}

/** Opens the page on which the user selects the sensors that trigger a zone's alarm. */
export const openSensorChoice = opener("SecurityLinkTrigger");
