/** A window that grows by less than this has only lost a bar of the browser. */
const KEYBOARD = 120;

/** Calls back each time the on-screen keyboard goes away; gives back how to stop. */
export function onKeyboardHide(callback: () => void): () => void {
  const view = window.visualViewport;
  let height = view?.height ?? 0;
  const resized = () => {
    const before = height;
    height = view!.height;
    if (height - before > KEYBOARD) callback();
  };
  view?.addEventListener("resize", resized);
  return () => view?.removeEventListener("resize", resized);
}
