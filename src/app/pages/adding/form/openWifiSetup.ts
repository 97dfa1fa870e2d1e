import type { Fields } from "#app/base/records";
import type { ScanningDeviceDescriptor } from "#app/catalogue/adding/ScanningDeviceCatalogue";
import type { Navigator } from "#app/navigation/stack";

export interface SetupParams {
  /** Whose hotspot is looked for: a kind of Wi-Fi device, or a type of gateway. */
  deviceData?: ScanningDeviceDescriptor;
  gatewayType?: string;
  /** Which of them is meant, if that is known. */
  deviceKey?: string;
  /** How it reaches its broker. Gateways know. */
  broker?: Fields;
  /** Called once, when the device has taken its network. A failure the screen tells itself. */
  done(device: { SN: string; DK: string }): void;
}

/** Tells a device which network to join. The screen lies above all others, whatever becomes of the page that opened it. */
export const openWifiSetup = (navigator: Navigator, params: SetupParams): void =>
  navigator.raise({ name: "CommonWifiConfigPage", component: "CommonWifiConfigPage", params });
