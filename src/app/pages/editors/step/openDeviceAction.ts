import type { SceneListItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface DeviceActionInputs {
  device: SceneListItem;
  /** Called with the item, which contains the new action and its time limits. */
  saveButton(device: SceneListItem): void;
}

/** Opens the page on which the user sets the action of one device in a step, and its time limits. */
export const openDeviceAction = opener("DLActionDeviceConfigPage");
