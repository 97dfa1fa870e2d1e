import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import type { RoomPlayer } from "./useRoomPlayer";

interface KeyProps {
  label: string;
  picture: string;
  look?: string;
  press(): void;
}

export const Key = ({ label, picture, look, press }: KeyProps) => (
  <button type="button" className={look} aria-label={label} onClick={press}>
    <Picture name={picture} />
  </button>
);

interface PlayKeysProps {
  player: RoomPlayer;
  /** Opens or closes the queue. */
  turnQueue(): void;
}

export function PlayKeys({ player: { state, skip, togglePlay }, turnQueue }: PlayKeysProps) {
  const isPlaying = state.playStat === "playing";
  return (
    <>
      <Key label={appText("上一首")} picture="key_previous" look="skip" press={() => skip("prev")} />
      <Key
        label={appText(isPlaying ? "暂停播放" : "播放")}
        picture={isPlaying ? "film_pause" : "film_play"}
        look="play"
        press={togglePlay}
      />
      <Key label={appText("下一首")} picture="key_next" look="skip" press={() => skip("next")} />
      <Key label={appText("播放列表")} picture="key_queue" press={turnQueue} />
    </>
  );
}
