import type { Fields } from "../../base/records";
import { configurationTouchControl, LoadLCDInfo } from "../../communication/requests/DeviceOperationRequest";
import type { Fail } from "../../communication/rest/Fetch";
import { AppData } from "../../model/AppData";

/** Configures a terminal, a four-inch screen or a panel adapter. Once it is done, the record has the outcome. */
export function configureTerminal(deviceKey: string, configuration: Fields, ok: () => void, fail: Fail): void {
  // What the cloud answers for a gateway doesn't reach its record.
  const done = AppData.gatewayMap.has(deviceKey) ? () => LoadLCDInfo(deviceKey, ok, ok) : ok;
  configurationTouchControl({ deviceKey, configuration }, done, fail);
}
