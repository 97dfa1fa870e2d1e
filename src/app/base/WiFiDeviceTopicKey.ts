/** Topic keys of the Wi-Fi devices that have no gateway: they publish and subscribe under these. */
export const WiFiDeviceTopicKey = {
  SMOKESEN: "SMOKESEN",
  GASSEN: "GASSEN",
  WIFIPLUG: "WIFIPLUG",
  WATERSEN: "WATERSEN",
  INFRAREDTRANSPONDER: "WIFIINFRARED",
  SOSSEN: "SOSSEN",
} as const;
