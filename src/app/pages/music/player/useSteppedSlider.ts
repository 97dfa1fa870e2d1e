import { useState } from "react";

/** A value from 0 to `most` in whole steps, for a `Slider`: it follows the finger, and the host once that has let go. */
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
