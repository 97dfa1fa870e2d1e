import { useRef } from "react";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { recordsIn } from "#app/base/parseJson";
import type { Fail } from "#app/communication/rest/Fetch";
import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { SongCell } from "#app/pages/music/songs/SongCell";
import {
  fetchPlayingList,
  playCloudMusicWithMusicInfo,
  playCloudStoryWithStoryList,
  removePlayMediaListFromPlayList,
} from "#app/platform/BackgroundMusicModule";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { usePagedList } from "#app/widgets/hooks/usePagedList";
import { PagedListView } from "#app/widgets/lists/PagedListView";
import type { MusicRoomData } from "./findMusicRoom";

/** Page size of the hosts' queue. */
const SIZE = 30;
/** How long (ms) taps are ignored after rows have moved up: the user meant another row. */
const STILL = 400;

type Found = (queue: MusicMedia[]) => void;

function loadQueue(roomId: string, page: number, size: number, ok: Found, fail: Fail, before: MusicMedia[] = []): void {
  fetchPlayingList(roomId, page, SIZE, (isThere, { mediaList }) => {
    if (!isThere) {
      fail("");
      return;
    }
    const more = recordsIn(mediaList);
    const queue = [...before, ...more];
    if (size > SIZE && more.length === SIZE) loadQueue(roomId, page + 1, size - SIZE, ok, fail, queue);
    else ok(queue);
  });
}

/** Stories and news play in a fixed order, so none can be removed. */
const isSpoken = ({ mediaSrc }: MusicMedia): boolean => mediaSrc === "cloudStoryTelling" || mediaSrc === "cloudNews";

interface MusicPlayListViewProps {
  deviceData: MusicRoomData;
  close(): void;
}

/** The queue of a room. It covers the page, except for the buttons of the player. */
export function MusicPlayListView({ deviceData: { roomId }, close }: MusicPlayListViewProps) {
  useLeaveGuard(close);
  const stillUntil = useRef(0);
  const hold = () => {
    stillUntil.current = performance.now() + STILL;
  };
  const onceStill = (act: () => void) => () => performance.now() >= stillUntil.current && act();
  const list = usePagedList<MusicMedia>({
    size: SIZE,
    nextWait: 0,
    refreshWait: 0,
    loadingText: appText("加载中"),
    failedText: appText("加载失败，点击重试"),
    emptyText: appText("暂无数据"),
    noneText: "",
    noMoreText: appText("无更多数据"),
    isLast: (count, size) => count !== size,
    failsWhole: true,
    tellsEnd: true,
    opened: () => stillUntil.current > 0 && hold(),
    load: (page, size, ok, fail) => loadQueue(roomId, page, size, ok, fail),
  });

  const play = (media: MusicMedia) => {
    close();
    emit(EmittertType.BACKGROUND_MUSIC_PLAYING, "");
    const send = isSpoken(media) ? playCloudStoryWithStoryList : playCloudMusicWithMusicInfo;
    send(roomId, media, () => {});
  };
  const remove = (media: MusicMedia) =>
    removePlayMediaListFromPlayList(roomId, [media], () => {
      hold();
      list.renew();
    });

  return (
    <section className="songqueue">
      <TitleView title={appText("播放列表")} isShowMenu={false} leftBackButtonAction={close} />
      <PagedListView
        list={list}
        row={(media, place) => {
          const { title, singer } = describeSong(media);
          const spoken = isSpoken(media);
          return (
            <SongCell
              key={`${place} ${title}`}
              title={title}
              chidTilte={spoken ? undefined : singer}
              cellClick={onceStill(() => play(media))}
              deleClick={spoken ? undefined : onceStill(() => remove(media))}
            />
          );
        }}
      />
    </section>
  );
}
