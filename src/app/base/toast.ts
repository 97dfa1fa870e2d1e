type Painter = (text: string) => void;

/** How long a toast is visible (ms). */
export const TOAST_TIME = 2000;

let painter: Painter | undefined;
let waiting: string | undefined;

/** Shows a toast, which replaces the one on screen. An empty text is ignored: some errors have none. */
export function toastShow(text: string): void {
  if (!text) return;
  if (painter) painter(text);
  else waiting = text;
}

/** Hides the toast on screen, for when it would be misunderstood. */
export function hideToast(): void {
  painter?.("");
  waiting = undefined;
}

/** Registers the function that renders toasts. It immediately gets the last text that was shown before. */
export function setToastRenderer(paint: Painter | undefined): void {
  painter = paint;
  if (paint && waiting !== undefined) paint(waiting);
  waiting = undefined;
}
