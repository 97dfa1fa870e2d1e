import { ProgressText } from "#app/widgets/controls/ProgressText";
import { Slider } from "#app/widgets/controls/Slider";

interface PercentSliderProps {
  label: string;
  value: number;
  choose(percent: number): void;
}

/** A value from 0 to 100 %, of which each step counts at once. */
export const PercentSlider = ({ label, value, choose }: PercentSliderProps) => (
  <>
    <ProgressText label={label} value={value} />
    <Slider label={label.trim()} value={value} onDrag={choose} />
  </>
);
