import { useEffect, useRef, useState } from "react";
import { toastShow } from "../base/toast";
import { failureText } from "../communication/failureText";

/** Between the cloud's answer and what the page makes of it; quicker, the busy sign would only flicker. */
const PAUSE = 1200;

type Send = (ok: () => void, fail: (failure: string) => void) => void;

/** For a page that sends what was typed: busy until a moment after the answer. Nothing follows once the page has closed. */
export function useSaving(moment = PAUSE) {
  const [saving, setSaving] = useState(false);
  const open = useRef(true);
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
      clearTimeout(pause.current);
    };
  }, []);

  const save = (send: Send, saved: () => void) => {
    const end = (outcome: () => void) => {
      if (!open.current) return;
      pause.current = setTimeout(() => {
        setSaving(false);
        outcome();
      }, moment);
    };
    setSaving(true);
    send(
      () => end(saved),
      (failure) => end(() => toastShow(failureText(failure))),
    );
  };
  return { saving, save };
}
