import type { DefenceItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface ZoneChoice {
  defenceList: readonly DefenceItem[];
  /** Gets all zones that are offered; those with an action are chosen. */
  defenceCallBack(zones: DefenceItem[]): void;
}

/** Lets the user choose the zones that a step arms or disarms. */
export const openZones = opener("DLDefenceSelectPage");
