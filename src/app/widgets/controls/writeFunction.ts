import type { Fields, HomeRecord } from "../../base/records";
import { toastShow } from "../../base/toast";
import { commandTarget } from "../../catalogue/DataConvertCenter";
import { publishWithResult } from "../../communication/command/Mqtt";

/** Sends a device what it shall do. A failure shows as a toast; `done` learns how it ended. */
export function writeFunction(record: HomeRecord, command: Fields, done: (isOk: boolean) => void = () => {}): void {
  const { gatewayKey, deviceKey } = commandTarget(record);
  const fail = (text: string) => {
    toastShow(text);
    done(false);
  };
  publishWithResult(gatewayKey, deviceKey, "write", command, () => done(true), fail);
}
