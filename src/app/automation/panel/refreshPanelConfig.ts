import { noop } from "#app/base/noop";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";

/** Loads a panel's configuration again. Call this if a change got no reply, because the panel may have applied it. */
export const refreshPanelConfig = (deviceKey: string): void => LoadLCDInfo(deviceKey, noop, noop);
