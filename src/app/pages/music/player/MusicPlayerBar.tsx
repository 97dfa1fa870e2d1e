import { useRef, useState } from "react";
import { EmittertType } from "#app/base/EmittertType";
import type { Navigator } from "#app/navigation/stack";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import type { MusicRoomData } from "./findMusicRoom";
import { MusicPlayListView } from "./MusicPlayListView";
import { MusicSlider } from "./MusicSlider";
import { NowPlaying } from "./NowPlaying";
import { PlayKeys } from "./PlayKeys";
import { useRoomPlayer } from "./useRoomPlayer";
import "./player.css";

interface MusicPlayerBarProps {
  deviceData: MusicRoomData;
  navigator: Navigator;
}

/** Player at the bottom of a room's page and of its queue. */
export function MusicPlayerBar({ deviceData, navigator }: MusicPlayerBarProps) {
  const player = useRoomPlayer(deviceData, true);
  const [showsQueue, setShowsQueue] = useState(false);
  const isFull = useRef(false);

  const openPlayer = () => {
    if (isFull.current) return;
    isFull.current = true;
    const closed = () => {
      isFull.current = false;
    };
    // Always opened on top, because any music page may have started the song.
    navigator.raise({ name: "MusicPlayerPage", component: "MusicPlayerPage", params: { deviceData, closed } });
  };
  useAppEvent(EmittertType.BACKGROUND_MUSIC_PLAYING, openPlayer);

  return (
    <>
      {showsQueue && <MusicPlayListView deviceData={deviceData} close={() => setShowsQueue(false)} />}
      <footer className="player">
        <MusicSlider player={player} />
        <div className="playing">
          <button type="button" className="what" onClick={openPlayer}>
            <NowPlaying media={player.state.media} />
          </button>
          <div className="acts">
            <PlayKeys player={player} turnQueue={() => setShowsQueue(!showsQueue)} />
          </div>
        </div>
      </footer>
    </>
  );
}
