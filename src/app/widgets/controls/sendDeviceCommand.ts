import type { Fields, HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { markPending } from "#app/model/pendingCommands";

/** Sends a command to a device. `showError` defaults to a toast. `done` is called after a success or failure. */
export function sendDeviceCommand(
  record: HomeRecord,
  command: Fields,
  done: (isOk: boolean) => void = () => {},
  showError = toastShow,
): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const clearPending = markPending(record);
  const finish = (isOk: boolean) => {
    clearPending();
    done(isOk);
  };
  const fail = (text: string) => {
    showError(text);
    finish(false);
  };
  publishWithResult(gatewayKey, deviceKey, "write", command, () => finish(true), fail);
}
