/** Entries of ours in the browser's history, the app on top of them: quick presses must not run through to the page before. */
const TOP = 6;
/** How long the way out stays open. */
const OPEN = 2000;

/**
 * The browser's back button as the phone's back key: each press calls `press`. After one that answers false the next
 * press leaves the app, unless the screen is tapped or two seconds pass.
 */
export function listenToBackButton(press: () => boolean): void {
  // A reload, or a return from another page, may stand on any of the entries.
  let place: number = history.state?.place ?? 0;
  history.replaceState({ place }, "");
  const fill = () => {
    while (place < TOP) history.pushState({ place: ++place }, "");
  };
  // A browser passes over entries that came before the first touch, and would leave the app from any screen.
  for (const touch of ["pointerup", "keydown"]) addEventListener(touch, fill, { capture: true, once: true });

  let closing: ReturnType<typeof setTimeout> | undefined;
  const returnToTop = () => {
    clearTimeout(closing);
    closing = undefined;
    if (place < TOP) history.go(TOP - place);
  };
  addEventListener("popstate", ({ state }) => {
    // Presses that come while the page is busy arrive as one.
    let presses = place - (state?.place ?? TOP);
    place = state?.place ?? TOP;
    if (closing) return;
    while (presses > 0 && press()) presses--;
    if (presses <= 0) {
      // A press gets lost while the browser is on its way, so it goes only when it has to.
      if (place < 2) returnToTop();
    } else {
      // From the lowest entry the browser itself carries the press out: to the page before, or out of the app.
      closing = setTimeout(returnToTop, OPEN);
      history.go(-place);
    }
  });
  // A tap, not a touch: the gesture for "back" begins with a touch too.
  addEventListener("click", () => closing && returnToTop(), true);
}
