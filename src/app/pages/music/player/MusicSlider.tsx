import { formatTime } from "#app/base/formatDate";
import { SeekBar } from "#app/widgets/controls/SeekBar";
import { songLengthOf } from "./roomState";
import type { RoomPlayer } from "./useRoomPlayer";
import { useSteppedSlider } from "./useSteppedSlider";

/** Formats seconds as "02:05". The minutes can exceed 99. */
const minutesText = (seconds: number): string => formatTime(Math.floor(seconds / 60), seconds % 60);

/** Slider for the position in the song. */
export function MusicSlider({ player: { state, seek } }: { player: RoomPlayer }) {
  const length = songLengthOf(state);
  const { shown: at, slide } = useSteppedSlider(Math.min(state.playTime, length), length, seek);
  return <SeekBar at={minutesText(at)} length={minutesText(length)} valueText={minutesText(at)} {...slide} />;
}
