/** Under these keys Wi-Fi devices, which have no gateway, publish and listen. */
export const WiFiDeviceTopicKey = {
  SMOKESEN: "SMOKESEN",
  GASSEN: "GASSEN",
  WIFIPLUG: "WIFIPLUG",
  WATERSEN: "WATERSEN",
  INFRAREDTRANSPONDER: "WIFIINFRARED",
  SOSSEN: "SOSSEN",
} as const;
