import type { DeviceRecord, Fields } from "#app/base/records";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { findPanel } from "#app/model/findPanel";
import { mergeDraft } from "../mergeDraft";

/** Fields that determine what a button or screen does. They only make sense together. */
const FUNCTION_FIELDS = [
  "button_type",
  "button_mode",
  "button_ctrls",
  "button_deviceKey",
  "button_channel",
  "button_channel_2",
  "button_subtype",
  "scene_mode_ctrl_collection",
  "screen_deviceKey",
  "screen_vrv_slave_addr",
  "screen_vrv_slave_outdoor_addr",
];

/** A button or screen of a panel. */
interface EditedItem {
  /** The item as its editor was opened. Each version that is sent is added (see `mergeDraft`). */
  earlier: Fields[];
  edited: Fields;
}

/**
 * Returns the stored item with the changes of this user, so that a save keeps what other phones have changed. `stored`
 * is `undefined` if another phone has deleted the item.
 */
export function mergePanelItem({ earlier, edited }: EditedItem, stored: object | undefined): Fields {
  const drafts = { earlier: [...earlier], edited, newest: stored ? { ...stored } : edited };
  earlier.push(edited);
  return mergeDraft<Fields>(drafts, { bodyOf: (draft) => draft, linked: FUNCTION_FIELDS });
}

/**
 * Loads the panel's configuration, because most panels don't report to phones what others have changed. Then calls
 * `send` with the merged item. `find` returns the stored item.
 */
export function loadAndMerge(
  deviceKey: string,
  { find, ...item }: EditedItem & { find(panel: DeviceRecord): object | undefined },
  send: (merged: Fields) => void,
  fail: Fail,
): void {
  const merge = () => {
    const panel = findPanel(deviceKey);
    send(mergePanelItem(item, panel && find(panel)));
  };
  LoadLCDInfo(deviceKey, merge, fail);
}
