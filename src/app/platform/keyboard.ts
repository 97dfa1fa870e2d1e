/** If the window grows by less than this (px), the browser has only hidden one of its toolbars. */
const MIN_KEYBOARD_HEIGHT = 120;

/** Calls back each time the on-screen keyboard closes. Returns a function that stops this. */
export function onKeyboardHide(callback: () => void): () => void {
  const view = window.visualViewport;
  let { width = 0, height = 0 } = view ?? {};
  const resized = () => {
    const previous = { width, height };
    ({ width, height } = view!);
    // With another width, the phone was rotated, and the keyboard may still be open.
    if (width === previous.width && height - previous.height > MIN_KEYBOARD_HEIGHT) callback();
  };
  view?.addEventListener("resize", resized);
  return () => view?.removeEventListener("resize", resized);
}
