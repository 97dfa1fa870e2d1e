import type { Navigator } from "../../navigation/stack";

interface WifiReset {
  /** Each kind is reset in its own way. */
  deviceType: string | undefined;
  /** The user has reset the device. The page stays open. */
  callBack(): void;
}

/** Tells how a Wi-Fi device is reset, the first step into another network. */
export const openWifiReset = (navigator: Navigator, reset: WifiReset): void =>
  navigator.push({ name: "ConfigWifiFirstPage", component: "ConfigWifiFirstPage", params: reset });
