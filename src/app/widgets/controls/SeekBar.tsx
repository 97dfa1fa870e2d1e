import { appText } from "#app/translation/appText";
import { Slider, type SliderProps } from "./Slider";
import "./SeekBar.css";

interface SeekBarProps extends Omit<SliderProps, "label"> {
  /** Current position and total length, formatted for the user. */
  at: string;
  length: string;
}

/** The playback position as a slider, between the current time and the total length. */
export const SeekBar = ({ at, length, ...slider }: SeekBarProps) => (
  <div className="seekbar">
    <span>{at}</span>
    <Slider label={appText("播放进度")} {...slider} />
    <span>{length}</span>
  </div>
);
