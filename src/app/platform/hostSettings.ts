import type { PipeTarget } from "../../host/pipe";
import type { CameraVendorServers, GatewayAddresses, NearbyAddresses, ServerSets } from "../../settings";

/** Settings that the host embeds in the page. Only types are imported from the host, no code. */
interface HostSettings {
  servers?: ServerSets;
  /** The push service, if there is one for browsers. */
  push?: PipeTarget;
  gateways?: GatewayAddresses;
  nearby?: NearbyAddresses;
  cameraMakers?: CameraVendorServers;
  socketPassword?: string;
  /** URL of the administration page of the home's router. */
  routerPage?: string;
}

export const hostSettings: HostSettings = JSON.parse(
  (typeof document === "undefined" ? undefined : document.getElementById("settings")?.textContent) || "{}",
);
