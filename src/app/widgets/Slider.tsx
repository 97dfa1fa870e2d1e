import { type CSSProperties, type KeyboardEvent, useRef } from "react";
import { useFinger } from "./useFinger";

interface SliderProps {
  /** What it sets, for who can't see it. */
  label: string;
  /** Whole percent. The owner gives it back while the finger drags. */
  value: number;
  onDrag(percent: number): void;
  onRelease(percent: number): void;
  /** The drag ended without a choice. */
  onLose(percent: number): void;
}

const STEPS: Record<string, number> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  PageUp: 10,
  PageDown: -10,
  Home: -100,
  End: 100,
};

/** Sets a value from 0 to 100 %. */
export function Slider({ label, value, onDrag, onRelease, onLose }: SliderProps) {
  const chosen = useRef(value);
  const choose = (percent: number) => {
    chosen.current = Math.min(100, Math.max(0, Math.round(percent)));
    onDrag(chosen.current);
  };
  const finger = useFinger({
    move: (x) => choose(100 * x),
    lift: () => onRelease(chosen.current),
    lose: () => onLose(chosen.current),
  });
  const onKeyDown = (event: KeyboardEvent) => {
    const step = STEPS[event.key];
    if (!step) return;
    event.preventDefault();
    choose(value + step);
    onRelease(chosen.current);
  };
  return (
    <div
      className="slider"
      style={{ "--at": `${value}%` } as CSSProperties}
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={value}
      aria-valuetext={`${value}%`}
      onKeyDown={onKeyDown}
      {...finger}
    >
      <i />
    </div>
  );
}
