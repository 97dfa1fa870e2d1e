import type { ServerSet } from "../../settings";
import { hostSettings } from "../platform/hostSettings";

const NOWHERE: ServerSet = {
  protocol: "https",
  ip: "localhost",
  port: "10443",
  IP: "https://localhost:10443",
  mqtt_host_port: ["localhost", 8643, true, "ssl"],
  account_web_url: "http://localhost",
};

export const IP_CONFIG_PRODUCT: ServerSet = hostSettings.servers?.product ?? NOWHERE;
export const IP_CONFIG_DEV: ServerSet = hostSettings.servers?.development ?? NOWHERE;
export const IP_CONFIG_TEST: ServerSet = hostSettings.servers?.test ?? NOWHERE;

/** Whether the product set is in force; only its field changes. */
export const IS_PRODUCT = { isProduct: true };

/** The active server set, changed in place. */
export const IP_CONFIG: ServerSet = { ...IP_CONFIG_PRODUCT };

export const APP_VERSION = "2.6.0";
