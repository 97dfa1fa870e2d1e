import { nothing } from "#app/base/nothing";
import { LoadLCDInfo } from "#app/communication/requests/DeviceOperationRequest";

/** After a change that nobody answered: perhaps only the answer got lost, and the panel has it. */
export const readAgain = (deviceKey: string): void => LoadLCDInfo(deviceKey, nothing, nothing);
