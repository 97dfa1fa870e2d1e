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
const PAGE_SIZE = 30;
/** How long (ms) taps are ignored after rows have moved up: the user meant another row. */
const IGNORE_TAPS_MS = 400;

type Found = (queue: MusicMedia[]) => void;

function loadQueue(
  roomId: string,
  page: number,
  size: number,
  ok: Found,
  fail: Fail,
  previousSongs: MusicMedia[] = [],
): void {
  fetchPlayingList(roomId, page, PAGE_SIZE, (isOk, { mediaList }) => {
    if (!isOk) {
      fail("");
      return;
    }
    const nextSongs = recordsIn(mediaList);
    const queue = [...previousSongs, ...nextSongs];
    if (size > PAGE_SIZE && nextSongs.length === PAGE_SIZE)
      loadQueue(roomId, page + 1, size - PAGE_SIZE, ok, fail, queue);
    else ok(queue);
  });
}

/** Stories and news play in a fixed order, so none can be removed. */
const hasFixedOrder = ({ mediaSrc }: MusicMedia): boolean =>
  mediaSrc === "cloudStoryTelling" || mediaSrc === "cloudNews";

interface MusicPlayListViewProps {
  deviceData: MusicRoomData;
  close(): void;
}

/** The queue of a room. It covers the page, except for the buttons of the player. */
export function MusicPlayListView({ deviceData: { roomId }, close }: MusicPlayListViewProps) {
  useLeaveGuard(close);
  const ignoreTapsUntil = useRef(0);
  const ignoreTaps = () => {
    ignoreTapsUntil.current = performance.now() + IGNORE_TAPS_MS;
  };
  const unlessMoved = (act: () => void) => () => performance.now() >= ignoreTapsUntil.current && act();
  const list = usePagedList<MusicMedia>({
    size: PAGE_SIZE,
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
    opened: () => ignoreTapsUntil.current > 0 && ignoreTaps(),
    load: (page, size, ok, fail) => loadQueue(roomId, page, size, ok, fail),
  });

  const play = (media: MusicMedia) => {
    close();
    emit(EmittertType.BACKGROUND_MUSIC_PLAYING, "");
    const send = hasFixedOrder(media) ? playCloudStoryWithStoryList : playCloudMusicWithMusicInfo;
    send(roomId, media, () => {});
  };
  const remove = (media: MusicMedia) =>
    removePlayMediaListFromPlayList(roomId, [media], () => {
      ignoreTaps();
      list.renew();
    });

  return (
    <section className="songqueue">
      <TitleView title={appText("播放列表")} isShowMenu={false} leftBackButtonAction={close} />
      <PagedListView
        list={list}
        row={(media, index) => {
          const { title, singer } = describeSong(media);
          const isFixed = hasFixedOrder(media);
          return (
            <SongCell
              key={`${index} ${title}`}
              title={title}
              chidTilte={isFixed ? undefined : singer}
              cellClick={unlessMoved(() => play(media))}
              deleClick={isFixed ? undefined : unlessMoved(() => remove(media))}
            />
          );
        }}
      />
    </section>
  );
}
