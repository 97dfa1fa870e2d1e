import type { Fields } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface RouterSettings {
  /** The key of the router; without it, it is the one in whose network the phone is. */
  dk?: string;
  /** What the router told. */
  data: Fields;
  isSSH?: boolean;
}

export const openQuickSetup = opener("OneKeySetPage");

export const openWifiSettings = opener("WifiSetPage");
