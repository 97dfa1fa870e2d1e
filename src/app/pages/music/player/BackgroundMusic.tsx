import { useState } from "react";
import type { VdeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type FoundSongs, MusicSearchResultModal } from "#app/pages/music/songs/MusicSearchResultModal";
import { SearchTitleView } from "#app/pages/music/songs/SearchTitleView";
import { appText } from "#app/translation/appText";
import { RefreshView } from "#app/widgets/frames/RefreshView";
import { WaitingView } from "#app/widgets/frames/WaitingView";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { MusicPlayerBar } from "./MusicPlayerBar";
import { MusicSources } from "./MusicSources";
import { searchMusic } from "./searchMusic";
import { useMusicRoom } from "./useMusicRoom";
import "./player.css";

/** Page of a room with background music: its music sources, a search, and the player. */
export function BackgroundMusic({ navigator, data }: PageProps & { data: VdeviceRecord }) {
  const { room, isMissing, searchAgain } = useMusicRoom(data);
  const { sendRequest, loadingOverlay } = useRequest();
  const [found, setFound] = useState<FoundSongs[]>();

  const toSearch = (keyword: string) => {
    if (!room) {
      toastShow(appText("搜索失败，确保手机与背景音乐设备在同一局域网下"));
      return;
    }
    sendRequest<{ songs: FoundSongs[] | undefined }>({
      title: appText("加载中"),
      send: (ok) => searchMusic(keyword, (songs) => ok({ songs })),
      done: ({ songs }) => setFound(songs),
    });
  };

  return (
    <div className="musicroom">
      <div className="settings">
        <SearchTitleView
          navigator={navigator}
          isShowMenu={false}
          isShowRightBtn
          rightWord={appText("搜索")}
          rightAddButtonAction={toSearch}
          clearText={!found}
        />
        {room && <MusicSources navigator={navigator} deviceData={room} />}
        {!room && isMissing && (
          <RefreshView text={appText("确保手机与背景音乐设备在同一局域网下,点击重试")} refresh={searchAgain} />
        )}
        {!room && !isMissing && <WaitingView text={appText("加载中")} />}
        {room && found && (
          <MusicSearchResultModal
            sectionsArr={found}
            deviceData={room}
            modalHidden={() => setFound((current) => (current === found ? undefined : current))}
          />
        )}
      </div>
      {room && <MusicPlayerBar deviceData={room} navigator={navigator} />}
      {loadingOverlay}
    </div>
  );
}
