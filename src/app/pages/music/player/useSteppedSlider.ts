import { useState } from "react";

/** State of a `Slider` with steps from 0 to `most`. Shows the dragged value, and on release passes it to `choose`. */
export function useSteppedSlider(told: number, most: number, choose: (value: number) => void) {
  const [finger, hold] = useState<number>();
  const shown = finger ?? told;
  const valueAt = (percent: number) => Math.round((percent * most) / 100);
  const slide = {
    value: (100 * shown) / most,
    round: (percent: number) => (100 * valueAt(percent)) / most,
    onDrag: (percent: number) => hold(valueAt(percent)),
    onRelease(percent: number) {
      hold(undefined);
      choose(valueAt(percent));
    },
    onLose: () => hold(undefined),
  };
  return { shown, slide };
}
