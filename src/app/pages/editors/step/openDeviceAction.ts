import type { SceneListItem } from "#app/automation/editorItem";
import { opener } from "#app/navigation/opener";

export interface DeviceActionEdit {
  device: SceneListItem;
  /** Gets the item with its action, and the days and the hours that the action is limited to. */
  saveButton(device: SceneListItem): void;
}

/** Lets the user say what one device does in a step, and when. */
export const openDeviceAction = opener("DLActionDeviceConfigPage");
