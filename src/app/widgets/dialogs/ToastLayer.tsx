import { useEffect, useState } from "react";
import { setToastRenderer, TOAST_TIME } from "#app/base/toast";

const exists = (selector: string): boolean => document.querySelector(selector) !== null;

/**
 * Returns the CSS classes for a position where the toast covers no controls: over the icon of a control sheet or the
 * video of a call, above a sheet full of buttons, or below a long router form, which may open while the toast is
 * visible.
 */
function currentClassName(): string {
  if (exists(".sheet :is(.climate, .remote, .keypad)")) return "toast above";
  if (exists(".doorcall")) return "toast high call";
  if (exists(".routermenu, .routerform")) return "toast low";
  return exists(".sheet .commands, .cameralive, .listening") ? "toast high" : "toast";
}

/** Renders the newest message of `toastShow`. */
export function ToastLayer() {
  const [toast, setToast] = useState<{ text: string; className: string }>();
  useEffect(() => {
    setToastRenderer((text) => setToast({ text, className: currentClassName() }));
    return () => setToastRenderer(undefined);
  }, []);
  useEffect(() => {
    if (!toast) return;
    // A newer toast may not have been rendered yet.
    const hide = () => setToast((current) => (current === toast ? undefined : current));
    const timer = setTimeout(hide, TOAST_TIME);
    return () => clearTimeout(timer);
  }, [toast]);
  return (
    <div role="status" aria-live="polite">
      {toast?.text && <div className={toast.className}>{toast.text}</div>}
    </div>
  );
}
