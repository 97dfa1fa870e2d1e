/** If the window grows by less than this (px), the browser has only hidden one of its toolbars. */
const MIN_KEYBOARD_HEIGHT = 120;

/** Calls back each time the on-screen keyboard closes. Returns a function that stops this. */
export function onKeyboardHide(callback: () => void): () => void {
  const view = window.visualViewport;
  let height = view?.height ?? 0;
  const resized = () => {
    const previousHeight = height;
    height = view!.height;
    if (height - previousHeight > MIN_KEYBOARD_HEIGHT) callback();
  };
  view?.addEventListener("resize", resized);
  return () => view?.removeEventListener("resize", resized);
}
