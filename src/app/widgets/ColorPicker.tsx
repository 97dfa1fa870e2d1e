import { type CSSProperties, type KeyboardEvent, useRef } from "react";
import { appText } from "../translation/appText";
import { colorAt, placeOf, type WheelPlace } from "./hueWheel";
import { useFinger } from "./useFinger";
import { usePace } from "./usePace";

export interface ColorChoice {
  /** RRGGBB */
  color: string;
  /** Brightness, whole percent. */
  light: number;
}

interface ColorPickerProps {
  /** The owner gives it back while the finger drags. */
  value: ColorChoice;
  onDrag(choice: ColorChoice): void;
  /** The choice to carry out: some on the way, so that the lamp follows the finger, and the last. */
  onPick(choice: ColorChoice, isLast: boolean): void;
}

/** Time between two choices on the way, in ms: what a lamp behind a gateway can follow. */
const GAP = 300;

const within = (value: number, most: number): number => Math.min(most, Math.max(0, value));

/** A wheel for the colour and a bar for the brightness. */
export function ColorPicker({ value, onDrag, onPick }: ColorPickerProps) {
  const chosen = useRef(value);
  const way = usePace<ColorChoice>((choice) => onPick(choice, false), GAP);
  const choose = (change: Partial<ColorChoice>) => {
    chosen.current = { ...value, ...change };
    onDrag(chosen.current);
    way.say(chosen.current);
  };
  const finish = () => {
    way.hush();
    onPick(chosen.current, true);
  };
  const onWheel = (x: number, y: number) => {
    const [right, down] = [2 * x - 1, 2 * y - 1];
    const hue = (Math.atan2(down, right) * 180) / Math.PI;
    choose({ color: colorAt({ hue: (hue + 360) % 360, saturation: within(Math.hypot(right, down), 1) }) });
  };
  const onBar = (_: number, y: number) => choose({ light: Math.round(100 * within(1 - y, 1)) });
  const wheel = useFinger({ move: onWheel, lift: finish, lose: finish });
  const bar = useFinger({ move: onBar, lift: finish, lose: finish });

  const place = placeOf(value.color);
  const onKey = (steps: Record<string, Partial<WheelPlace> | number>) => (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (step === undefined) return;
    event.preventDefault();
    choose(
      typeof step === "number" ? { light: within(value.light + step, 100) } : { color: colorAt({ ...place, ...step }) },
    );
    finish();
  };
  const turn = (by: number) => ({ hue: (place.hue + by + 360) % 360 });
  const pull = (by: number) => ({ saturation: within(place.saturation + by, 1) });
  const angle = (place.hue * Math.PI) / 180;
  const reach = 100 * place.saturation;
  return (
    <div className="picker" style={{ "--hue": `#${colorAt(place)}` } as CSSProperties}>
      <div
        className="wheel"
        role="slider"
        tabIndex={0}
        aria-label={appText("颜色")}
        aria-valuemin={0}
        aria-valuemax={360}
        aria-valuenow={Math.round(place.hue)}
        aria-valuetext={`#${value.color}`}
        onKeyDown={onKey({ ArrowLeft: turn(-5), ArrowRight: turn(5), ArrowDown: pull(-0.05), ArrowUp: pull(0.05) })}
        {...wheel}
      >
        <i style={{ left: 100 + reach * Math.cos(angle), top: 100 + reach * Math.sin(angle) }} />
      </div>
      <div
        className="bar hit"
        role="slider"
        tabIndex={0}
        aria-label={appText("亮度：").trim()}
        aria-orientation="vertical"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={value.light}
        onKeyDown={onKey({ ArrowDown: -1, ArrowUp: 1, PageDown: -10, PageUp: 10 })}
        {...bar}
      >
        <i style={{ top: `${100 - value.light}%` }} />
      </div>
    </div>
  );
}
