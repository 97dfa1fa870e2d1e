import type { PipeTarget } from "../../host/pipe";
import type { CameraVendorServers, GatewayAddresses, NearbyAddresses, ServerSets } from "../../settings";

/** What the host put into the page. Type-only bridge: no code of the host comes along. */
interface HostSettings {
  servers?: ServerSets;
  /** The push service, where there is one that reaches a browser. */
  push?: PipeTarget;
  gateways?: GatewayAddresses;
  nearby?: NearbyAddresses;
  cameraMakers?: CameraVendorServers;
  socketPassword?: string;
  /** The page by which the home's router is looked after. */
  routerPage?: string;
}

export const hostSettings: HostSettings = JSON.parse(
  (typeof document === "undefined" ? undefined : document.getElementById("settings")?.textContent) || "{}",
);
