import { type CSSProperties, type ReactNode, useRef } from "react";
import { usePointerDrag } from "../hooks/usePointerDrag";

export interface SliderProps {
  /** Label for screen readers. */
  label: string;
  /** Value (%), a whole number. The parent must update it on each `onDrag`. */
  value: number;
  /** The value for screen readers. Defaults to the percentage. */
  valueText?: string;
  /** Makes the slider vertical, as part of a larger control. */
  upright?: boolean;
  /** Rounds a position to a whole percent. Defaults to the nearest one. */
  round?(percent: number): number;
  onDrag(percent: number): void;
  onRelease?(percent: number): void;
  /** Called if the drag was canceled. */
  onCancel?(percent: number): void;
  /** Rendered in the handle, such as a `PendingSpinner`. */
  children?: ReactNode;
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

/** A slider from 0 to 100 %. */
export function Slider({
  label,
  value,
  valueText = `${value}%`,
  upright = false,
  round = Math.round,
  onDrag,
  onRelease,
  onCancel,
  children,
}: SliderProps) {
  const latestValue = useRef(value);
  const choose = (percent: number) => {
    latestValue.current = Math.min(100, Math.max(0, round(percent)));
    onDrag(latestValue.current);
  };
  const dragHandlers = usePointerDrag({
    move: (x, y) => choose(100 * (upright ? 1 - y : x)),
    step(key) {
      const step = STEPS[key];
      if (step) choose(value + step);
      return Boolean(step);
    },
    release: () => onRelease?.(latestValue.current),
    cancel: () => onCancel?.(latestValue.current),
  });
  return (
    <div
      className={upright ? "upright hit" : "slider"}
      style={{ "--at": `${value}%` } as CSSProperties}
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-orientation={upright ? "vertical" : "horizontal"}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={value}
      aria-valuetext={valueText}
      {...dragHandlers}
    >
      <i>{children}</i>
    </div>
  );
}
