import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SeekBar } from "#app/widgets/controls/SeekBar";
import { durationText } from "./durationText";
import { VideoOverlay } from "./VideoOverlay";

interface PlayBarProps {
  /** Position in the recording, and its length (s). */
  at: number;
  length: number;
  isRunning: boolean;
  togglePlay(): void;
  seek(at: number): void;
}

/** Controls of a recording: play or pause, and a slider that seeks on release. */
export function PlayBar({ at, length, isRunning, togglePlay, seek }: PlayBarProps) {
  const [dragged, setDragged] = useState<number>();
  const percent = dragged ?? Math.min(100, (100 * at) / length);
  return (
    <VideoOverlay>
      <button
        type="button"
        className="lower left"
        aria-label={appText(isRunning ? "暂停播放" : "播放")}
        onClick={togglePlay}
      >
        <Picture name={isRunning ? "film_pause" : "film_play"} />
      </button>
      <SeekBar
        at={durationText((percent * length) / 100)}
        length={durationText(length)}
        value={Math.round(percent)}
        onDrag={setDragged}
        onRelease={(newPercent) => {
          setDragged(undefined);
          seek((newPercent * length) / 100);
        }}
        onCancel={() => setDragged(undefined)}
      />
    </VideoOverlay>
  );
}
