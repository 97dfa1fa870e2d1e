import type { DefenceItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface ZoneChoiceInputs {
  defenceList: readonly DefenceItem[];
  /** Called with all offered zones. Selected ones have an action. */
  defenceCallBack(zones: DefenceItem[]): void;
}

/** Opens the page on which the user selects the zones that a step arms or disarms. */
export const openZones = opener("DLDefenceSelectPage");
