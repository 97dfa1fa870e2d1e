import { EmittertType } from "#app/base/EmittertType";
import { getHostinfo } from "#app/communication/sync/getHostinfo";
import { useAppEvent } from "./useAppEvent";
import { useModelEvents } from "./useModel";

/** While the screen is open, stores the music hosts that reply to a search, and renders again when data arrives. */
export function useMusicHostUpdates(): void {
  useAppEvent(EmittertType.kHostIPDidReceiveNotification, getHostinfo);
  useModelEvents(EmittertType.kHostIPDidReceiveNotification, EmittertType.GET_BACKGROUND_MUSIC_HOSTINFO);
}
