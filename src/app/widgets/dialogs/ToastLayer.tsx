import { useEffect, useState } from "react";
import { paintToasts } from "../../base/toast";

const SHOWN = 2000;

/** Draws what `toastShow` is given: one message at a time, the newest. */
export function ToastLayer() {
  const [toast, setToast] = useState<{ text: string; isHigh: boolean }>();
  useEffect(() => {
    // In a control sheet it stands over the picture, not over what a thumb needs.
    paintToasts((text) => setToast({ text, isHigh: document.querySelector(".sheet .commands") !== null }));
    return () => paintToasts(undefined);
  }, []);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(undefined), SHOWN);
    return () => clearTimeout(timer);
  }, [toast]);
  return (
    <div role="status" aria-live="polite">
      {toast && <div className={toast.isHigh ? "toast high" : "toast"}>{toast.text}</div>}
    </div>
  );
}
