import { type CSSProperties, type ReactNode, useRef } from "react";
import { appText } from "#app/translation/appText";
import { usePointerDrag } from "../hooks/usePointerDrag";
import { useThrottle } from "../hooks/useThrottle";
import { colorAt, wheelPositionOf } from "./hueWheel";
import { Slider } from "./Slider";
import "./ColorPicker.css";

export interface ColorChoice {
  /** RRGGBB */
  color: string;
  /** Brightness (%), a whole number. */
  light: number;
}

interface ColorPickerProps {
  /** The parent must update it on each `onDrag`. */
  value: ColorChoice;
  onDrag(choice: ColorChoice): void;
  /**
   * Called with the color to send: throttled during the drag, so that the lamp follows, and at the end with `isLast`.
   */
  onPick?(choice: ColorChoice, isLast: boolean): void;
  /** Rendered in the handle of the wheel, such as a `PendingSpinner`. */
  children?: ReactNode;
}

/** Throttle interval during a drag (ms). A lamp behind a gateway can't follow faster. */
const THROTTLE_MS = 300;

const STEPS: Record<string, [hue: number, saturation: number]> = {
  ArrowLeft: [-5, 0],
  ArrowRight: [5, 0],
  ArrowDown: [0, -0.05],
  ArrowUp: [0, 0.05],
};

/** A color wheel, and a slider for the brightness. */
export function ColorPicker({ value, onDrag, onPick, children }: ColorPickerProps) {
  const latest = useRef(value);
  const throttled = useThrottle<ColorChoice>((choice) => onPick?.(choice, false), THROTTLE_MS);
  const choose = (change: Partial<ColorChoice>) => {
    latest.current = { ...value, ...change };
    onDrag(latest.current);
    throttled.update(latest.current);
  };
  const finish = () => {
    throttled.cancel();
    onPick?.(latest.current, true);
  };

  const { hue, saturation } = wheelPositionOf(value.color);
  const turnTo = (angle: number, distance: number) =>
    choose({ color: colorAt({ hue: (angle + 360) % 360, saturation: Math.min(1, Math.max(0, distance)) }) });
  const wheel = usePointerDrag({
    move(x, y) {
      const [right, down] = [2 * x - 1, 2 * y - 1];
      turnTo((Math.atan2(down, right) * 180) / Math.PI, Math.hypot(right, down));
    },
    step(key) {
      const step = STEPS[key];
      if (step) turnTo(hue + step[0], saturation + step[1]);
      return Boolean(step);
    },
    release: finish,
    cancel: finish,
  });
  const angle = (hue * Math.PI) / 180;
  const radius = 100 * saturation;
  return (
    <div className="colorpicker" style={{ "--hue": `#${colorAt({ hue, saturation })}` } as CSSProperties}>
      <div
        className="huewheel"
        role="slider"
        tabIndex={0}
        aria-label={appText("颜色")}
        aria-valuemin={0}
        aria-valuemax={360}
        aria-valuenow={Math.round(hue)}
        aria-valuetext={`#${value.color}`}
        {...wheel}
      >
        <i style={{ left: 100 + radius * Math.cos(angle), top: 100 + radius * Math.sin(angle) }}>{children}</i>
      </div>
      <Slider
        label={appText("亮度：").trim()}
        value={value.light}
        upright
        onDrag={(light) => choose({ light })}
        onRelease={finish}
        onCancel={finish}
      />
    </div>
  );
}
