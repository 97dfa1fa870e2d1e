import { useState } from "react";

/** State of a `Slider` with steps from 0 to `max`. Shows the dragged value, and on release passes it to `choose`. */
export function useSteppedSlider(reported: number, max: number, choose: (value: number) => void) {
  const [dragged, setDragged] = useState<number>();
  const shown = dragged ?? reported;
  const valueAt = (percent: number) => Math.round((percent * max) / 100);
  const slide = {
    value: (100 * shown) / max,
    round: (percent: number) => (100 * valueAt(percent)) / max,
    onDrag: (percent: number) => setDragged(valueAt(percent)),
    onRelease(percent: number) {
      setDragged(undefined);
      choose(valueAt(percent));
    },
    onCancel: () => setDragged(undefined),
  };
  return { shown, slide };
}
