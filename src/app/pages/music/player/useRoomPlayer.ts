import { useEffect, useRef, useState } from "react";
import { addListener } from "#app/base/events";
import { sameId } from "#app/base/sameId";
import { toastShow } from "#app/base/toast";
import { currentMediaIn } from "#app/pages/music/songs/describeSong";
import {
  fetchPlayingInfo,
  fetchRoomStateInfo,
  type MusicDone,
  modifyCurrentPlayTime,
  modifyPlayMode,
  modifyPlayState,
  modifyRoomVolume,
  switchRoomState,
} from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";
import { useIsPageVisible } from "#app/widgets/hooks/useIsPageVisible";
import type { MusicRoomData } from "./findMusicRoom";
import {
  advanceSecond,
  applyNotice,
  isRunning,
  MODE_NAMES,
  NOTICE_NAMES,
  nextMode,
  playModeOf,
  type RoomState,
  stateFrom,
  UNKNOWN_ROOM_STATE,
} from "./roomState";

type Send = (done: MusicDone) => void;

/** Returns the state of a room, as its host reports it. */
function useRoomState({ roomId, deviceIp }: MusicRoomData, switchesOn: boolean) {
  const [state, setState] = useState(UNKNOWN_ROOM_STATE);

  useEffect(() => {
    const subscriptions = NOTICE_NAMES.map((name) =>
      addListener(name, ({ sendId, arg }) => {
        if (sameId(sendId, roomId)) setState((previous) => applyNotice(previous, name, arg));
      }),
    );
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [roomId]);

  // Reads the state again when the page becomes visible: a phone that was asleep has missed notices.
  const isVisible = useIsPageVisible();
  const canSwitchOn = useRef(switchesOn);
  useEffect(() => {
    if (!isVisible) return;
    let isCurrent = true;
    const read = (ok: boolean, part: Partial<RoomState>) =>
      isCurrent && setState((previous) => ({ ...previous, ...(ok ? part : { playStat: "" }) }));
    fetchRoomStateInfo(roomId, (ok, arg) => {
      read(ok, stateFrom(arg));
      if (!isCurrent) return;
      if (!ok) return toastShow(appText("获取设备信息失败，请稍后再试"));
      if (canSwitchOn.current && arg["roomStat"] === "inClosed") switchRoomState("open", roomId, deviceIp, () => {});
      canSwitchOn.current = false;
    });
    // The song as the host stores it, in case the user adds it to the songs for scenes.
    if (!switchesOn) fetchPlayingInfo(roomId, (ok, arg) => read(ok, { media: currentMediaIn(arg) }));
    return () => {
      isCurrent = false;
    };
  }, [isVisible, roomId, deviceIp, switchesOn]);

  // Restarts with each notice, so that it never runs ahead of the host.
  useEffect(() => {
    if (!isRunning(state)) return;
    const timer = setTimeout(() => setState(advanceSecond), 1000);
    return () => clearTimeout(timer);
  }, [state]);

  return { state, show: (part: Partial<RoomState>) => setState((previous) => ({ ...previous, ...part })) };
}

/** Returns the state of a room, and functions to control it. If `switchesOn` is set, a room that is off is switched on. */
export function useRoomPlayer(room: MusicRoomData, switchesOn = false) {
  const { roomId } = room;
  const { state, show } = useRoomState(room, switchesOn);
  const control = (send: Send, done: Partial<RoomState> = {}, failed: Partial<RoomState> = {}) =>
    send((ok) => {
      if (!ok) toastShow(appText("控制失败"));
      show(ok ? done : failed);
    });
  /** Shows the new value immediately, and the old one again if the host rejects it. */
  const changeOptimistically = (part: Partial<RoomState>, previous: Partial<RoomState>, send: Send) => {
    show(part);
    control(send, {}, previous);
  };
  const { playStat, playTime, volume } = state;

  return {
    state,
    skip: (to: "prev" | "next") => control((done) => modifyPlayState(roomId, to, done)),
    togglePlay: () =>
      playStat === "playing"
        ? control((done) => modifyPlayState(roomId, "pause", done), { playStat: "pause" })
        : control((done) => modifyPlayState(roomId, "resume", done), { playStat: "playing" }),
    seek: (to: number) =>
      changeOptimistically({ playTime: to }, { playTime }, (done) => modifyCurrentPlayTime(roomId, to, done)),
    setVolume: (to: number) =>
      changeOptimistically({ volume: to }, { volume }, (done) => modifyRoomVolume(roomId, to, done)),
    /** The new mode is shown when the host reports it. */
    changeMode() {
      const mode = nextMode(playModeOf(state));
      control((done) =>
        modifyPlayMode(roomId, mode, (ok, arg) => {
          if (ok) toastShow(appText(MODE_NAMES[mode]));
          done(ok, arg);
        }),
      );
    },
  };
}

export type RoomPlayer = ReturnType<typeof useRoomPlayer>;
