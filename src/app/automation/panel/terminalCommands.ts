import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { terminalKeyAt, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";
import { findPanel } from "#app/model/findPanel";
import { appText } from "#app/translation/appText";
import { refreshPanelConfig } from "./refreshPanelConfig";

/**
 * Loads a panel's configuration after a change, with one retry. The change was successful in any case, so an error
 * shows only a message.
 */
function readOutcome(deviceKey: string, done: () => void): void {
  const read = (fail: Fail) => LoadLCDInfo(deviceKey, done, fail);
  read(() =>
    read(() => {
      done();
      toastShow(appText("已更改，但未能读取最新配置"));
    }),
  );
}

/**
 * Returns whether the item to delete doesn't exist any more. It may have been deleted by a request whose reply was
 * lost, and the panel would reject another one.
 */
function isDeleted(deviceKey: string, { cmd, screen_id, button_screen_id, button_id }: Fields): boolean {
  const panel = findPanel(deviceKey);
  if (!panel) return false;
  if (cmd === "delete_screen") return !terminalScreens(panel).some((screen) => sameId(screen.screen_id, screen_id));
  return cmd === "delete_button" && !terminalKeyAt(panel, button_screen_id, button_id);
}

/**
 * Configures a terminal, a four-inch screen or a panel adapter. Loads the new configuration before calling `ok`,
 * because the reply may contain only a part of it.
 */
export function configureTerminal(deviceKey: string, configuration: Fields, ok: () => void, fail: Fail): void {
  const failed = (failure: string) => {
    fail(failure);
    // Without a reply the change may have been applied nevertheless: show the current configuration.
    if (!isRejection(failure)) refreshPanelConfig(deviceKey);
  };
  if (isDeleted(deviceKey, configuration)) ok();
  else configurationTouchControl({ deviceKey, configuration }, () => readOutcome(deviceKey, ok), failed);
}
