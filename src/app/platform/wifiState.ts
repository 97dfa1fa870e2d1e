/** Whether the phone uses Wi-Fi. A browser that doesn't say counts as one that does. */
export function isWifiOn(): boolean {
  const { connection } = navigator as Navigator & { connection?: { type?: string } };
  return !["cellular", "none"].includes(connection?.type ?? "");
}
