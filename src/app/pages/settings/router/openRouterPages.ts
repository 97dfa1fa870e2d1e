import type { Fields } from "#app/base/records";
import { opener } from "#app/navigation/opener";

export interface RouterSettingsInputs {
  /** Key of the router. Defaults to the router whose network the phone is in. */
  dk?: string;
  /** The settings that the router has sent. */
  data: Fields;
  isSSH?: boolean;
}

export const openQuickSetup = opener("OneKeySetPage");

export const openWifiSettings = opener("WifiSetPage");
