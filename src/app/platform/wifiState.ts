/** Returns whether the phone uses Wi-Fi. Also true if the browser doesn't report the type of connection. */
export function isWifiOn(): boolean {
  const { connection } = navigator as Navigator & { connection?: { type?: string } };
  return !["cellular", "none"].includes(connection?.type ?? "");
}
