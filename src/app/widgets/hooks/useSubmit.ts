import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { failureText } from "#app/communication/rest/failureText";
import { useIsMounted } from "./useIsMounted";

/** Delay between the reply and the next step (ms): without it, the loading overlay would only flicker. */
const RESULT_DELAY_MS = 1200;

type Send = (ok: () => void, fail: (failure: string) => void) => void;

/**
 * For a page that submits a form: `saving` is true until shortly after the reply. Replies that arrive after
 * the page has closed are ignored.
 */
export function useSubmit(delay = RESULT_DELAY_MS) {
  const [saving, setSaving] = useState(false);
  const isOpen = useIsMounted();

  const save = (send: Send, saved: () => void) => {
    const finish = (outcome: () => void) =>
      setTimeout(() => {
        if (!isOpen.current) return;
        setSaving(false);
        outcome();
      }, delay);
    setSaving(true);
    send(
      () => finish(saved),
      (failure) => finish(() => toastShow(failureText(failure))),
    );
  };
  return { saving, save };
}
