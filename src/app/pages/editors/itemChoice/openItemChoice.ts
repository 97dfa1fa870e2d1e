import type { DefenceItem, SceneListItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface ItemChoiceInputs {
  selectedDevice: readonly SceneListItem[];
  /** Selected zones. If omitted, no zones are offered. */
  selectedDefence?: readonly DefenceItem[];
  /** Selected indoor stations. If omitted, none are offered. */
  selectedIndoor?: readonly SceneListItem[];
  /** The purpose for which devices are selected. Defaults to a scene. */
  deviceType?: string;
  /** Offers only the devices behind this gateway. Defaults to all. */
  gatewayDeviceKey?: string;
  /** Offers to copy the actions of a scene. */
  isShowScene?: boolean;
  /** Adds the code of its kind to each copied action, because the buttons of some panels need it. */
  isContainType?: boolean;
  /** Called with all selected items (at least one) when the user saves. */
  getDeviceArray(items: SceneListItem[], zones: DefenceItem[], indoor: SceneListItem[]): void;
}

/** Opens the page on which the user selects devices and zones for a scene, a zone's alarm or a panel's button. */
export const openItemChoice = opener("SceneSelectDevice");
