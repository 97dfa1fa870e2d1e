import type { Fields } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { configurationTouchControl, LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";
import type { Fail } from "#app/communication/rest/Fetch";
import { isRefusal } from "#app/communication/rest/failureText";
import { appText } from "#app/translation/appText";
import { readAgain } from "./readAgain";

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

/**
 * Configures a terminal, a four-inch screen or a panel adapter. Once it is done, the record has the outcome: the answer
 * may hold only a part of it.
 */
export const configureTerminal = (deviceKey: string, configuration: Fields, ok: () => void, fail: Fail): void =>
  configurationTouchControl(
    { deviceKey, configuration },
    () => readOutcome(deviceKey, ok),
    (failure) => {
      fail(failure);
      // Without an answer it may have been done all the same, which whoever goes back shall see.
      if (!isRefusal(failure)) readAgain(deviceKey);
    },
  );
