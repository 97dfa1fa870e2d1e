import { useState } from "react";
import { appText } from "../../../translation/appText";
import { Slider } from "../../../widgets/controls/Slider";
import { lengthOf } from "./roomState";
import type { RoomPlayer } from "./useRoomPlayer";

/** "02:05" of seconds. Long pieces have more than 99 minutes. */
const minutesText = (seconds: number): string =>
  [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, "0")).join(":");

/** Where the song stands. It follows the finger, and the host once that has let go. */
export function MusicSlider({ player: { state, seek } }: { player: RoomPlayer }) {
  const [finger, hold] = useState<number>();
  const length = lengthOf(state);
  const at = finger ?? Math.min(state.playTime, length);
  const secondsAt = (percent: number) => Math.round((percent * length) / 100);
  return (
    <div className="seek">
      <span>{minutesText(at)}</span>
      <Slider
        label={appText("播放进度")}
        value={(100 * at) / length}
        valueText={minutesText(at)}
        round={(percent) => (100 * secondsAt(percent)) / length}
        onDrag={(percent) => hold(secondsAt(percent))}
        onRelease={(percent) => {
          hold(undefined);
          seek(secondsAt(percent));
        }}
        onLose={() => hold(undefined)}
      />
      <span>{minutesText(length)}</span>
    </div>
  );
}
