import type { SceneListItem } from "#app/automation/editorItem";
import type { Navigator } from "#app/navigation/stack";

export interface DeviceActionEdit {
  device: SceneListItem;
  /** Gets the item with its action, and the days and the hours that the action is limited to. */
  saveButton(device: SceneListItem): void;
}

/** Lets the user say what one device does in a step, and when. */
export const openDeviceAction = (navigator: Navigator, edit: DeviceActionEdit): void =>
  navigator.push({ name: "DLActionDeviceConfigPage", component: "DLActionDeviceConfigPage", params: edit });
