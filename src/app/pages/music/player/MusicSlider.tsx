import { formatTime } from "#app/base/formatDate";
import { SeekBar } from "#app/widgets/controls/SeekBar";
import { lengthOf } from "./roomState";
import type { RoomPlayer } from "./useRoomPlayer";
import { useSteppedSlider } from "./useSteppedSlider";

/** "02:05" of seconds. Long pieces have more than 99 minutes. */
const minutesText = (seconds: number): string => formatTime(Math.floor(seconds / 60), seconds % 60);

/** Where the song stands. */
export function MusicSlider({ player: { state, seek } }: { player: RoomPlayer }) {
  const length = lengthOf(state);
  const { shown: at, slide } = useSteppedSlider(Math.min(state.playTime, length), length, seek);
  return <SeekBar at={minutesText(at)} length={minutesText(length)} valueText={minutesText(at)} {...slide} />;
}
