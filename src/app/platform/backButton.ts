/**
 * Number of entries that the app adds to the browser's history, so that quick presses don't reach the previous page.
 */
const TOP = 6;
/** How long the next press leaves the app (ms). */
const OPEN = 2000;

/**
 * Handles the browser's back button like the back button of a phone: each press calls `press`. If that returns false,
 * the next press leaves the app, unless the user taps the screen or two seconds pass.
 */
export function listenToBackButton(press: () => boolean): void {
  // After a reload, or a return from another page, any of the entries may be the current one.
  let place: number = history.state?.place ?? 0;
  history.replaceState({ place }, "");
  const fill = () => {
    while (place < TOP) history.pushState({ place: ++place }, "");
  };
  // Browsers skip entries that were added before the first touch, and would leave the app from any screen.
  for (const touch of ["pointerup", "keydown"]) addEventListener(touch, fill, { capture: true, once: true });

  let closing: ReturnType<typeof setTimeout> | undefined;
  const returnToTop = () => {
    clearTimeout(closing);
    closing = undefined;
    if (place < TOP) history.go(TOP - place);
  };
  addEventListener("popstate", ({ state }) => {
    // Several presses while the page is busy cause a single event.
    let presses = place - (state?.place ?? TOP);
    place = state?.place ?? TOP;
    if (closing) return;
    while (presses > 0 && press()) presses--;
    if (presses <= 0) {
      // The browser ignores presses while it navigates, so return to the top only when necessary.
      if (place < 2) returnToTop();
    } else {
      // On the lowest entry, the browser handles the next press: it opens the previous page or leaves the app.
      closing = setTimeout(returnToTop, OPEN);
      history.go(-place);
    }
  });
  // Listen for taps, not for touches: the back gesture starts with a touch, too.
  addEventListener("click", () => closing && returnToTop(), true);
}
