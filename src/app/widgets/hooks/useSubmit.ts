import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { failureText } from "#app/communication/rest/failureText";
import { useIsMounted } from "./useIsMounted";

/** Between the cloud's answer and what the page makes of it; quicker, the busy sign would only flicker. */
const PAUSE = 1200;

type Send = (ok: () => void, fail: (failure: string) => void) => void;

/** For a page that sends what was typed: busy until a moment after the answer. Nothing follows once the page has closed. */
export function useSubmit(moment = PAUSE) {
  const [saving, setSaving] = useState(false);
  const isOpen = useIsMounted();

  const save = (send: Send, saved: () => void) => {
    const end = (outcome: () => void) =>
      setTimeout(() => {
        if (!isOpen.current) return;
        setSaving(false);
        outcome();
      }, moment);
    setSaving(true);
    send(
      () => end(saved),
      (failure) => end(() => toastShow(failureText(failure))),
    );
  };
  return { saving, save };
}
