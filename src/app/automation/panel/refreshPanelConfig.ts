import { noop } from "#app/base/noop";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";

/** After a change that nobody answered: perhaps only the answer got lost, and the panel has it. */
export const refreshPanelConfig = (deviceKey: string): void => LoadLCDInfo(deviceKey, noop, noop);
