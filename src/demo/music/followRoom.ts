import type { Home } from "../home/Home";
import type { MusicHost, MusicNotice } from "./MusicHosts";

/** A music host that belongs to the home tells the cloud which of its rooms are on. */
export function followRoom(home: Home, { sendId }: MusicNotice, { deviceId, rooms }: MusicHost): void {
  const device = home.house.devices.get(deviceId);
  if (!device || !home.isReachable(device)) return;
  const channel = rooms.findIndex(({ plan }) => plan.roomId === sendId);
  const ways: { channel: number; switch: boolean }[] = device.state.function["channel_collection"];
  const { isOpen } = rooms[channel];
  if (ways.find((way) => way.channel === channel)?.switch === isOpen) return;
  const now = ways.map((way) => (way.channel === channel ? { ...way, switch: isOpen } : way));
  home.happen(device, { channel_collection: now });
}
