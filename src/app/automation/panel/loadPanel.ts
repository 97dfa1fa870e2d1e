import type { DeviceRecord } from "#app/base/records";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { findPanel } from "#app/model/findPanel";
import { appText } from "#app/translation/appText";

/**
 * Loads the configuration of a panel, and returns its record. Call this before each change, and base the command on the
 * returned record: most panels don't report what other phones have changed.
 */
export function loadPanel(deviceKey: string, ok: (panel: DeviceRecord) => void, fail: Fail): void {
  const loaded = () => {
    const panel = findPanel(deviceKey);
    if (panel) ok(panel);
    else fail(appText("该设备已被删除"));
  };
  LoadLCDInfo(deviceKey, loaded, fail);
}

/**
 * Loads a panel like `loadPanel`, and returns the current version of a screen. Where the app assigns the ids, `find`
 * must compare more than the id, because a new screen gets the id of a deleted one.
 */
export function loadScreen<Screen>(
  deviceKey: string,
  find: (panel: DeviceRecord) => Screen | undefined,
  ok: (screen: Screen, panel: DeviceRecord) => void,
  fail: Fail,
): void {
  const loaded = (panel: DeviceRecord) => {
    const screen = find(panel);
    if (screen) ok(screen, panel);
    else fail(appText("该屏幕已被删除"));
  };
  loadPanel(deviceKey, loaded, fail);
}
