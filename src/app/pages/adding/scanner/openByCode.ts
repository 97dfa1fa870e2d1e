import { readCode } from "#app/catalogue/adding/deviceCode";
import type { Navigator } from "#app/navigation/stack";
import {
  type AddDeviceRouteParams,
  type CodeInputs,
  openDeviceKinds,
  openEzvizForm,
  openGatewayForm,
  openPowerLineForm,
} from "#app/pages/adding/form/openAdding";

const FORMS: Record<string, (navigator: Navigator, params: CodeInputs) => void> = {
  gatewayorindoor: openGatewayForm,
  plc: openPowerLineForm,
  ezviz: openEzvizForm,
};

/**
 * Opens the page that adds the device with this code, and passes the code on unchanged. Returns false if the device is
 * unknown. Calls `foreign` for a LeChange camera, which another app adds.
 */
export function openByCode(
  navigator: Navigator,
  scanResult: string,
  params: AddDeviceRouteParams,
  foreign = () => {},
): boolean {
  const code = readCode(scanResult);
  const { type: deviceType } = code;
  if (!deviceType) return false;
  const openForm = FORMS[deviceType];
  if (deviceType === "wifi") foreign();
  else if (openForm) openForm(navigator, { ...params, scanResult });
  else openDeviceKinds(navigator, { deviceType, scanResult: code });
  return true;
}
