type Painter = (text: string) => void;

/** How long a message is on screen (ms). */
export const TOAST_TIME = 2000;

let painter: Painter | undefined;
let waiting: string | undefined;

/** Shows a short message over whatever is on screen; a new one replaces the last. A failure without a text says nothing. */
export function toastShow(text: string): void {
  if (!text) return;
  if (painter) painter(text);
  else waiting = text;
}

/** Takes back what is on screen: it would be misunderstood. */
export function hideToast(): void {
  painter?.("");
  waiting = undefined;
}

/** The widget that draws toasts announces itself here and gets what was said before it stood. */
export function setToastRenderer(paint: Painter | undefined): void {
  painter = paint;
  if (paint && waiting !== undefined) paint(waiting);
  waiting = undefined;
}
