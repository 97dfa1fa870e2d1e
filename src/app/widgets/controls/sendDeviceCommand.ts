import type { Fields, HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { commandTarget } from "#app/catalogue/DataConvertCenter";
import { publishWithResult } from "#app/communication/command/Mqtt";
import { markPending } from "#app/model/pendingCommands";

/**
 * Sends a command to a device. Errors go to `tell`, by default a toast. `done` is called after a success or failure.
 */
export function sendDeviceCommand(
  record: HomeRecord,
  command: Fields,
  done: (isOk: boolean) => void = () => {},
  tell = toastShow,
): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const arrive = markPending(record);
  const finish = (isOk: boolean) => {
    arrive();
    done(isOk);
  };
  const fail = (text: string) => {
    tell(text);
    finish(false);
  };
  publishWithResult(gatewayKey, deviceKey, "write", command, () => finish(true), fail);
}
