import type { Fields } from "#app/base/records";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import type { Navigator } from "#app/navigation/stack";

export interface WifiSetupInputs {
  /** Which hotspot to search for: that of a kind of Wi-Fi device, or of a type of gateway. */
  deviceData?: ScanningDeviceDescriptor;
  gatewayType?: string;
  /** Key of the device, if it is known. */
  deviceKey?: string;
  /** How the device connects to its broker. Omitted for gateways, which know it. */
  broker?: Fields;
  /** Called once, when the device has accepted the network. The screen shows errors itself. */
  done(device: { SN: string; DK: string }): void;
}

/** Opens the screen that connects a device to a network. It stays on top, even if the page that opened it closes. */
export const openWifiSetup = (navigator: Navigator, params: WifiSetupInputs): void =>
  navigator.raise({ name: "CommonWifiConfigPage", component: "CommonWifiConfigPage", params });
