import { useEffect, useRef, useState } from "react";
import { EmittertType } from "#app/base/EmittertType";
import type { VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { backgroundMusicSearchHost, chooseRoomWithHostInfo } from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useMusicHostUpdates } from "#app/widgets/hooks/useMusicHostUpdates";
import { findMusicRoom, type MusicRoomData } from "./findMusicRoom";

/** Time (ms) in which a host in the home's network should reply. Later replies are accepted, too. */
const REPLY_TIMEOUT_MS = 1000;

/** Finds a card's room among the music hosts, and selects it. */
export function useMusicRoom(card: VdeviceRecord) {
  const [room, setRoom] = useState<MusicRoomData>();
  const [isMissing, setMissing] = useState(false);
  const [searches, setSearches] = useState(1);
  const selectedRoom = useRef<MusicRoomData>(undefined);

  const selectRoom = (): boolean => {
    const match = findMusicRoom(AppData.BackgroundMusicDevList ?? [], card);
    if (!match) return false;
    const deviceIp: string = match.host["deviceIp"];
    if (selectedRoom.current?.deviceIp !== deviceIp) {
      chooseRoomWithHostInfo(match.room, match.host, () => {});
      // The id must be the host's own one, which is a string. The card may contain it as a number.
      selectedRoom.current = { roomId: match.room["roomId"], roomName: card.alias, deviceIp };
      setRoom(selectedRoom.current);
    }
    return true;
  };
  useMusicHostUpdates();
  useAppEvent(EmittertType.GET_BACKGROUND_MUSIC_HOSTINFO, selectRoom);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new count starts a search
  useEffect(() => {
    backgroundMusicSearchHost();
    if (selectRoom()) return;
    const timer = setTimeout(() => {
      if (selectedRoom.current) return;
      toastShow(appText("获取设备信息失败，请稍后再试"));
      setMissing(true);
    }, REPLY_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [searches]);

  return {
    room,
    isMissing,
    searchAgain() {
      setMissing(false);
      setSearches(searches + 1);
    },
  };
}
