import type { Home } from "../home/Home";
import type { MusicHost, MusicNotice } from "./MusicHosts";

/** Reports to the cloud which rooms of a music host are on, if the host belongs to the home. */
export function reportActiveRooms(home: Home, { sendId }: MusicNotice, { deviceId, rooms }: MusicHost): void {
  const device = home.house.devices.get(deviceId);
  if (!device || !home.isReachable(device)) return;
  const channel = rooms.findIndex(({ plan }) => plan.roomId === sendId);
  const entries: { channel: number; switch: boolean }[] = device.state.function["channel_collection"];
  const { isOpen } = rooms[channel];
  if (entries.find((entry) => entry.channel === channel)?.switch === isOpen) return;
  const now = entries.map((entry) => (entry.channel === channel ? { ...entry, switch: isOpen } : entry));
  home.simulateChange(device, { channel_collection: now });
}
