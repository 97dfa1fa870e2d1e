import type { DefenceItem, SceneListItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface ItemChoice {
  selectedDevice: readonly SceneListItem[];
  /** Without it no zones are offered. */
  selectedDefence?: readonly DefenceItem[];
  /** Without it no indoor units are offered. */
  selectedIndoor?: readonly SceneListItem[];
  /** What the devices are for, where it isn't a scene. */
  deviceType?: string;
  /** Only what hangs on this gateway. */
  gatewayDeviceKey?: string;
  /** Offers to take over the devices of a scene. */
  isShowScene?: boolean;
  /** What is taken over gets the code by which keys know its kind. */
  isContainType?: boolean;
  /** Gets all that is chosen once the user has saved; never nothing. */
  getDeviceArray(items: SceneListItem[], zones: DefenceItem[], indoor: SceneListItem[]): void;
}

/** Lets the user choose what takes part in a scene, sounds an alarm or is switched by a key. */
export const openItemChoice = opener("SceneSelectDevice");
