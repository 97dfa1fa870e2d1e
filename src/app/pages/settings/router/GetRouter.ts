const message = (opIdentification: string): string => JSON.stringify({ opIdentification });

/** Complete messages to a router. */
export const ROUTER_RAPID_GET = message("rapid-get");
export const ROUTER_WIFI_GET = message("wifiinfo-get");
export const ROUTER_RESTART_SET = message("restart-set");

/** Values of `opIdentification` in messages with changed settings. */
export const ROUTER_RAPID_INFO_SET = "rapid-set";
export const ROUTER_WIFI_INFO_SET = "wifiinfo-set";
