import { ProgressText } from "#app/widgets/controls/ProgressText";
import { Slider } from "#app/widgets/controls/Slider";

interface PercentSliderProps {
  label: string;
  value: number;
  choose(percent: number): void;
}

/** A slider from 0 to 100 %, which reports every change immediately. */
export const PercentSlider = ({ label, value, choose }: PercentSliderProps) => (
  <>
    <ProgressText label={label} value={value} />
    <Slider label={label.trim()} value={value} onDrag={choose} />
  </>
);
