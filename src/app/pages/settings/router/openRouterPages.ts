import type { Fields } from "#app/base/records";
import type { Navigator } from "#app/navigation/stack";

export interface RouterSettings {
  /** The key of the router; without it, it is the one in whose network the phone is. */
  dk?: string;
  /** What the router told. */
  data: Fields;
  isSSH?: boolean;
}

export const openQuickSetup = (navigator: Navigator, params: RouterSettings): void =>
  navigator.push({ name: "OneKeySetPage", component: "OneKeySetPage", params });

export const openWifiSettings = (navigator: Navigator, params: RouterSettings): void =>
  navigator.push({ name: "WifiSetPage", component: "WifiSetPage", params });
