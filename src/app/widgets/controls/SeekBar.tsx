import { appText } from "#app/translation/appText";
import { Slider, type SliderProps } from "./Slider";
import "./SeekBar.css";

interface SeekBarProps extends Omit<SliderProps, "label"> {
  /** As its user reads them: where it stands, and how long it is. */
  at: string;
  length: string;
}

/** The place of what plays, between its times. */
export const SeekBar = ({ at, length, ...slider }: SeekBarProps) => (
  <div className="seekbar">
    <span>{at}</span>
    <Slider label={appText("播放进度")} {...slider} />
    <span>{length}</span>
  </div>
);
