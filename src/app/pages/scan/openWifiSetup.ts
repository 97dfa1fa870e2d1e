import type { Navigator } from "../../navigation/stack";

/** The device's kind, and how it reaches its broker. */
interface WifiSetup {
  deviceType: string | undefined;
  domain: string | undefined;
  brokerURL: string;
  brokerName: string;
  brokerPassword: string;
}

/** Tells a Wi-Fi device that was reset which network to join. */
export const openWifiSetup = (navigator: Navigator, setup: WifiSetup): void =>
  navigator.push({ name: "CommonWifiConfigPage", component: "CommonWifiConfigPage", params: setup });
