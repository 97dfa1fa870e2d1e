import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { opener } from "#app/navigation/opener";

export interface WifiResetInputs {
  /** The kind of device, which determines how it is reset. */
  deviceData: ScanningDeviceDescriptor;
  /** Called when the user has reset the device. The page stays open until `closePage` is called. */
  callBack(closePage: () => void): void;
}

/** Opens the guide to reset a Wi-Fi device, the first step to connect it to another network. */
export const openWifiReset = opener("ConfigWifiFirstPage");
