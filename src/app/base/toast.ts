type Renderer = (text: string) => void;

/** How long a toast is visible (ms). */
export const TOAST_TIME = 2000;

let renderer: Renderer | undefined;
let pendingText: string | undefined;

/** Shows a toast, which replaces the one on screen. An empty text is ignored: some errors have none. */
export function toastShow(text: string): void {
  if (!text) return;
  if (renderer) renderer(text);
  else pendingText = text;
}

/** Hides the toast on screen, for when it would be misunderstood. */
export function hideToast(): void {
  renderer?.("");
  pendingText = undefined;
}

/** Registers the function that renders toasts. It immediately gets the last text that was shown before. */
export function setToastRenderer(render: Renderer | undefined): void {
  renderer = render;
  if (render && pendingText !== undefined) render(pendingText);
  pendingText = undefined;
}
