/** The second half of a double tap comes so soon (ms) after the first, and so near. */
const [SOON, NEAR] = [300, 24];

/**
 * A double tap means one thing. Where the first half has closed or covered what it hit, the second would hit what came
 * under the finger instead: a scene that runs, a slider that moves. It goes nowhere.
 */
export function ignoreStrayTaps(): void {
  let last: { time: number; x: number; y: number; hit: Element } | undefined;
  let isStray = false;

  const isGone = (): boolean => last !== undefined && (!last.hit.isConnected || last.hit.closest("[inert]") !== null);
  const isSecondHalf = ({ timeStamp, clientX, clientY }: PointerEvent): boolean =>
    last !== undefined &&
    timeStamp - last.time < SOON &&
    Math.hypot(clientX - last.x, clientY - last.y) < NEAR &&
    isGone();

  addEventListener(
    "pointerdown",
    (event) => {
      isStray = event.pointerType === "touch" && isSecondHalf(event);
      if (isStray) event.stopImmediatePropagation();
    },
    true,
  );
  // A field would take the focus with the second.
  for (const name of ["mousedown", "click"] as const) {
    addEventListener(
      name,
      (event) => {
        // A mouse counts by itself.
        if (isStray || (event.detail > 1 && isGone())) {
          event.stopImmediatePropagation();
          event.preventDefault();
        } else if (name === "click") {
          const { timeStamp: time, clientX: x, clientY: y, target } = event;
          // A picture in a button may be drawn anew at each tap.
          const hit = (target as Element).closest("button") ?? (target as Element);
          last = { time, x, y, hit };
        }
      },
      true,
    );
  }
}
