import { useEffect, useState } from "react";
import { setToastRenderer, TOAST_TIME } from "#app/base/toast";

const isThere = (selector: string): boolean => document.querySelector(selector) !== null;

/**
 * Where it covers nothing that a thumb needs: over the picture of a control sheet or a call, above a sheet that is full of
 * keys, below a router's long form, which opens under it.
 */
function placeNow(): string {
  if (isThere(".sheet :is(.climate, .remote, .keypad)")) return "toast above";
  if (isThere(".doorcall")) return "toast high call";
  if (isThere(".routermenu, .routerform")) return "toast low";
  return isThere(".sheet .commands, .cameralive, .listening") ? "toast high" : "toast";
}

/** Draws what `toastShow` is given: one message at a time, the newest. */
export function ToastLayer() {
  const [toast, setToast] = useState<{ text: string; place: string }>();
  useEffect(() => {
    setToastRenderer((text) => setToast({ text, place: placeNow() }));
    return () => setToastRenderer(undefined);
  }, []);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(undefined), TOAST_TIME);
    return () => clearTimeout(timer);
  }, [toast]);
  return (
    <div role="status" aria-live="polite">
      {toast?.text && <div className={toast.place}>{toast.text}</div>}
    </div>
  );
}
