import { useEffect, useState } from "react";
import { paintToasts } from "../../base/toast";

const SHOWN = 2000;

/** Draws what `toastShow` is given: one message at a time, the newest. */
export function ToastLayer() {
  const [toast, setToast] = useState<{ text: string }>();
  useEffect(() => {
    paintToasts((text) => setToast({ text }));
    return () => paintToasts(undefined);
  }, []);
  useEffect(() => {
    if (!toast) return;
    const timer = setTimeout(() => setToast(undefined), SHOWN);
    return () => clearTimeout(timer);
  }, [toast]);
  return (
    <div role="status" aria-live="polite">
      {toast && <div className="toast">{toast.text}</div>}
    </div>
  );
}
