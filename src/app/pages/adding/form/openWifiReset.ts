import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import { opener } from "#app/navigation/opener";

export interface WifiResetParams {
  /** Each kind is reset in its own way. */
  deviceData: ScanningDeviceDescriptor;
  /** The user has reset the device. The page stays open until `leave`. */
  callBack(leave: () => void): void;
}

/** Tells how a Wi-Fi device is reset, the first step into another network. */
export const openWifiReset = opener("ConfigWifiFirstPage");
