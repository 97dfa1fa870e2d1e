const order = (opIdentification: string): string => JSON.stringify({ opIdentification });

/** Complete messages to a router. */
export const ROUTER_RAPID_GET = order("rapid-get");
export const ROUTER_WIFI_GET = order("wifiinfo-get");
export const ROUTER_RESTART_SET = order("restart-set");

/** Values of `opIdentification` in messages with changed settings. */
export const ROUTER_RAPID_INFO_SET = "rapid-set";
export const ROUTER_WIFI_INFO_SET = "wifiinfo-set";
