import { EmittertType } from "#app/base/EmittertType";
import { getHostinfo } from "#app/communication/sync/getHostinfo";
import { useAppEvent } from "./useAppEvent";
import { useModelEvents } from "./useModel";

/** Keeps the music hosts that answer a search while the screen is open, and repaints it with what they tell. */
export function useMusicHosts(): void {
  useAppEvent(EmittertType.kHostIPDidReceiveNotification, getHostinfo);
  useModelEvents(EmittertType.kHostIPDidReceiveNotification, EmittertType.GET_BACKGROUND_MUSIC_HOSTINFO);
}
