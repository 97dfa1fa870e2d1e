/**
 * Number of entries that the app adds to the browser's history, so that quick presses don't reach the previous page.
 */
const TOP_ENTRY = 6;
/** How long the next press leaves the app (ms). */
const EXIT_TIMEOUT_MS = 2000;

/**
 * Handles the browser's back button like the back button of a phone: each press calls `press`. If that returns false,
 * the next press leaves the app, unless the user taps the screen or two seconds pass.
 */
export function listenToBackButton(press: () => boolean): void {
  // After a reload, or a return from another page, any of the entries may be the current one.
  let entry: number = history.state?.place ?? 0;
  history.replaceState({ place: entry }, "");
  const addEntries = () => {
    while (entry < TOP_ENTRY) history.pushState({ place: ++entry }, "");
  };
  // Browsers skip entries that were added before the first touch, and would leave the app from any screen.
  for (const touch of ["pointerup", "keydown"]) addEventListener(touch, addEntries, { capture: true, once: true });

  let exitTimer: ReturnType<typeof setTimeout> | undefined;
  const returnToTop = () => {
    clearTimeout(exitTimer);
    exitTimer = undefined;
    if (entry < TOP_ENTRY) history.go(TOP_ENTRY - entry);
  };
  addEventListener("popstate", ({ state }) => {
    // Several presses while the page is busy cause a single event.
    let presses = entry - (state?.place ?? TOP_ENTRY);
    entry = state?.place ?? TOP_ENTRY;
    if (exitTimer) return;
    while (presses > 0 && press()) presses--;
    if (presses <= 0) {
      // The browser ignores presses while it navigates, so return to the top only when necessary.
      if (entry < 2) returnToTop();
    } else {
      // On the lowest entry, the browser handles the next press: it opens the previous page or leaves the app.
      exitTimer = setTimeout(returnToTop, EXIT_TIMEOUT_MS);
      // `go(0)` would reload the app.
      if (entry > 0) history.go(-entry);
    }
  });
  const cancelExit = () => {
    if (!exitTimer) return;
    // While the lowest entry isn't reached, wait for it: the event of that navigation would count as presses.
    if (entry > 0) addEventListener("popstate", returnToTop, { once: true });
    else returnToTop();
  };
  // Listen for taps, not for touches: the back gesture starts with a touch, too.
  addEventListener("click", cancelExit, true);
}
