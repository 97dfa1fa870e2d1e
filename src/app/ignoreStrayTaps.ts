/** Maximum time (ms) and distance (px) between the two taps of a double tap. */
const [DOUBLE_TAP_MS, DOUBLE_TAP_DISTANCE] = [300, 24];

const buttonOf = ({ target }: Event): Element | null => (target as Element).closest("button");

/**
 * Ignores the second tap of a double tap if the first one has closed or covered the element that it hit. Otherwise the
 * second tap would hit the element that has appeared there, and run a scene or move a slider. For the same reason,
 * ignores a tap if an alarm has moved another button under the finger since the touch.
 */
export function ignoreStrayTaps(): void {
  let last: { time: number; x: number; y: number; hit: Element } | undefined;
  let isStray = false;
  /** The button that the user has touched. */
  let touched: Element | null = null;

  const isHitGone = (): boolean =>
    last !== undefined && (!last.hit.isConnected || last.hit.closest("[inert]") !== null);
  /** Only Chromium taps what is under the finger at the end of a touch. There, a click has a `pointerType`. */
  const hasMoved = (event: Event): boolean => {
    const hit = buttonOf(event);
    return (event as PointerEvent).pointerType === "touch" && touched !== null && !!hit && hit !== touched;
  };
  const isSecondHalf = ({ timeStamp, clientX, clientY }: PointerEvent): boolean =>
    last !== undefined &&
    timeStamp - last.time < DOUBLE_TAP_MS &&
    Math.hypot(clientX - last.x, clientY - last.y) < DOUBLE_TAP_DISTANCE &&
    isHitGone();

  addEventListener(
    "pointerdown",
    (event) => {
      touched = buttonOf(event);
      isStray = event.pointerType === "touch" && isSecondHalf(event);
      if (isStray) event.stopImmediatePropagation();
    },
    true,
  );
  // Also `mousedown`: otherwise a text field could take the focus.
  for (const name of ["mousedown", "click"] as const) {
    addEventListener(
      name,
      (event) => {
        // A mouse needs no time limit: `detail` is the browser's count of successive clicks.
        if (isStray || hasMoved(event) || (event.detail > 1 && isHitGone())) {
          event.stopImmediatePropagation();
          event.preventDefault();
        } else if (name === "click") {
          const { timeStamp: time, clientX: x, clientY: y, target } = event;
          // Not the icon in a button: each tap may replace it.
          const hit = buttonOf(event) ?? (target as Element);
          last = { time, x, y, hit };
        }
      },
      true,
    );
  }
}
