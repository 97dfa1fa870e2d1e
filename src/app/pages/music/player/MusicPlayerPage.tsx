import { useState } from "react";
import type { PageProps } from "#app/navigation/screenRegistries";
import { AddToSheet } from "#app/pages/music/songs/AddToSheet";
import { describeSong, type MusicMedia } from "#app/pages/music/songs/describeSong";
import { PLAYABLE } from "#app/pages/music/songs/playSong";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { Cover } from "./Cover";
import type { MusicRoomData } from "./findMusicRoom";
import { MusicPlayListView } from "./MusicPlayListView";
import { MusicSlider } from "./MusicSlider";
import { MusicVolumePopup } from "./MusicVolumePopup";
import { NowPlaying } from "./NowPlaying";
import { Key, PlayKeys } from "./PlayKeys";
import { MODE_NAMES, playModeOf } from "./roomState";
import { useRoomPlayer } from "./useRoomPlayer";
import "./player.css";

interface MusicPlayerPageProps extends PageProps {
  deviceData: MusicRoomData;
  /** Called when the page has been removed from the stack. */
  closed(): void;
}

/** Full-screen player of a room. */
export function MusicPlayerPage({ navigator, deviceData }: MusicPlayerPageProps) {
  const player = useRoomPlayer(deviceData);
  const [openView, setOpenView] = useState<"queue" | "volume">();
  /** The song at the time of the tap: another one may start before the user has selected where to add it. */
  const [songToAdd, setSongToAdd] = useState<{ media: MusicMedia; mediaSrc?: string }>();
  const { state, setVolume, changeMode } = player;
  const { media, mediaSrc } = state;
  const { title, singer } = describeSong(media);
  // Without a song, screen readers would read an empty heading when the page opens.
  const heading = title || <span className="spoken">{deviceData.roomName}</span>;
  const mode = playModeOf(state);
  const close = () => setOpenView(undefined);

  return (
    <div className="listening">
      <div className="heard">
        <TitleView title={heading} navigator={navigator} navBackgroundColor="none" isShowMenu={false} />
        <span className="singer">{singer}</span>
        <Cover media={media} />
        <div className="extras">
          {media && PLAYABLE.includes(mediaSrc ?? "") && (
            <button type="button" className="hit" onClick={() => setSongToAdd({ media, mediaSrc })}>
              {appText("添加到")}
            </button>
          )}
          <small className="one">{deviceData.roomName}</small>
          <button type="button" className="hit" onClick={() => setOpenView("volume")}>
            {appText("音量")}
          </button>
        </div>
      </div>
      {openView === "queue" && <MusicPlayListView deviceData={deviceData} close={close} />}
      <footer className="keys">
        {openView === "queue" && <NowPlaying media={media} />}
        <MusicSlider player={player} />
        <div className="acts">
          {mediaSrc === "cloudNews" ? (
            <i />
          ) : (
            <Key label={appText(MODE_NAMES[mode])} picture={`mode_${mode}`} press={changeMode} />
          )}
          <PlayKeys player={player} turnQueue={() => setOpenView(openView === "queue" ? undefined : "queue")} />
        </div>
      </footer>
      {openView === "volume" && <MusicVolumePopup volume={state.volume} choose={setVolume} close={close} />}
      {songToAdd && <AddToSheet {...songToAdd} hiddenCurrentList modalHidden={() => setSongToAdd(undefined)} />}
    </div>
  );
}
