import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { terminalKeyAt, terminalScreens } from "#app/catalogue/panels/terminalPanel";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";
import { panelOf } from "#app/model/panelOf";
import { appText } from "#app/translation/appText";
import { refreshPanelConfig } from "./refreshPanelConfig";

/** Reads what a panel has become. It was changed in any case, so a failure is told, but is none of the change. */
function readOutcome(deviceKey: string, done: () => void): void {
  const read = (fail: Fail) => LoadLCDInfo(deviceKey, done, fail);
  read(() =>
    read(() => {
      done();
      toastShow(appText("已更改，但未能读取最新配置"));
    }),
  );
}

/** What is to be deleted has gone already, by a try whose answer got lost: the panel would refuse another one. */
function isGone(deviceKey: string, { cmd, screen_id, button_screen_id, button_id }: Fields): boolean {
  const panel = panelOf(deviceKey);
  if (!panel) return false;
  if (cmd === "delete_screen") return !terminalScreens(panel).some((screen) => sameId(screen.screen_id, screen_id));
  return cmd === "delete_button" && !terminalKeyAt(panel, button_screen_id, button_id);
}

/**
 * Configures a terminal, a four-inch screen or a panel adapter. Once it is done, the record has the outcome: the answer
 * may hold only a part of it.
 */
export function configureTerminal(deviceKey: string, configuration: Fields, ok: () => void, fail: Fail): void {
  const failed = (failure: string) => {
    fail(failure);
    // Without an answer it may have been done all the same, which whoever goes back shall see.
    if (!isRejection(failure)) refreshPanelConfig(deviceKey);
  };
  if (isGone(deviceKey, configuration)) ok();
  else configurationTouchControl({ deviceKey, configuration }, () => readOutcome(deviceKey, ok), failed);
}
