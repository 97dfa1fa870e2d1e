import { EmittertType } from "../base/EmittertType";
import { emit } from "../base/events";
import { isRecord } from "../base/parseJson";
import { hostSettings } from "./hostSettings";
import { type Talk, talkNearby } from "./talkNearby";

/** Hosts may take their time. */
const SEARCH = 10_000;

let search: Talk | undefined;

/** Looks for music hosts on the home's network. Each that answers is told as an event, some more than once. */
export function backgroundMusicSearchHost(): void {
  search?.end();
  search = talkNearby(hostSettings.nearby!.music, ({ cmd, arg }, deviceIp) => {
    if (cmd === "musicHost" && isRecord(arg))
      emit(EmittertType.kHostIPDidReceiveNotification, { arg: { ...arg, deviceIp } });
  });
  search.say({ cmd: "findMusicHosts" }, SEARCH);
}
