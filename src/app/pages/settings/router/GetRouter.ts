const order = (opIdentification: string): string => JSON.stringify({ opIdentification });

/** What routers are told, whole. */
export const ROUTER_RAPID_GET = order("rapid-get");
export const ROUTER_WIFI_GET = order("wifiinfo-get");
export const ROUTER_RESTART_SET = order("restart-set");

/** What goes with changed settings, as their `opIdentification`. */
export const ROUTER_RAPID_INFO_SET = "rapid-set";
export const ROUTER_WIFI_INFO_SET = "wifiinfo-set";
