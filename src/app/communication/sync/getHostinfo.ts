import { isRecord } from "../../base/parseJson";
import { AppData } from "../../model/AppData";

/** Keeps the music host that the event tells of; one that is known already takes its old place. */
export function getHostinfo(event: unknown): void {
  const host = isRecord(event) ? event["arg"] : undefined;
  if (!isRecord(host) || !host["deviceId"]) return;
  const known = AppData.BackgroundMusicDevList ?? [];
  const place = known.findIndex(({ deviceId }) => deviceId === host["deviceId"]);
  AppData.BackgroundMusicDevList = place < 0 ? [...known, host] : known.with(place, host);
}
