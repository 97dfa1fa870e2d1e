import { type ReactNode, useState } from "react";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import type { Fields } from "#app/base/records";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { AddToSheet } from "#app/pages/music/songs/AddToSheet";
import { addCloudMusicWithMusicList, type MusicDone } from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";
import { useRequest } from "#app/widgets/hooks/useRequest";
import type { MusicPlayback } from "./musicPlaybacks";

const showPlayer = () => emit(EmittertType.BACKGROUND_MUSIC_PLAYING, "");

/** Converts the callbacks of a request to that of a host, which doesn't report the reason of an error. */
const toMusicDone =
  (ok: Ok, fail: Fail): MusicDone =>
  (isDone, arg) =>
    isDone ? ok(arg) : fail("");

/** Plays entries of a list in the room, and asks where to add them. Render `overlay`. */
export function useMusicPlayback(roomId: string, playback: MusicPlayback | undefined) {
  const { sendRequest, loadingOverlay } = useRequest();
  const [media, setMedia] = useState<Fields>();
  const close = () => setMedia(undefined);

  const play = (entry: Fields) => {
    if (playback?.player === "before") {
      showPlayer();
      playback.send(roomId, entry, () => {});
      return;
    }
    sendRequest({
      title: appText("加载中"),
      send: (ok, fail) => playback?.send(roomId, entry, toMusicDone(ok, fail)),
      okToast: playback?.player ? undefined : appText("播放成功"),
      failToast: appText("播放失败"),
      done: playback?.player && showPlayer,
    });
  };

  const addCurrentList = () => {
    close();
    sendRequest({
      title: appText("加载中"),
      send: (ok, fail) => addCloudMusicWithMusicList(roomId, [media!], toMusicDone(ok, fail)),
      okToast: appText("添加成功"),
      failToast: appText("添加失败"),
    });
  };

  const overlay: ReactNode = (
    <>
      {media && (
        <AddToSheet
          media={media}
          mediaSrc={media["mediaSrc"] || playback?.source}
          hiddenCurrentList={playback?.source === "localMusic"}
          addCurrentList={addCurrentList}
          modalHidden={close}
        />
      )}
      {loadingOverlay}
    </>
  );
  return { play, add: playback?.source && setMedia, overlay };
}
