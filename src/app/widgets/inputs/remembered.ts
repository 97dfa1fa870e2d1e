import type { Dispatch, SetStateAction } from "react";
import { flushSync } from "react-dom";
import { isTextFieldFocused } from "./isTextFieldFocused";

/**
 * Fills an empty field with a text that the phone has stored. It is loaded shortly after the screen has opened. If the
 * user is in a text field by then, nothing is filled in: otherwise the first typed digits would end up after a complete
 * number.
 */
export function prefillField(setText: Dispatch<SetStateAction<string>>, remembered: string): void {
  // `flushSync` renders immediately, so that the user can't focus the field in between. React doesn't allow it while
  // the screen mounts, so it runs in a microtask.
  queueMicrotask(() => {
    if (isTextFieldFocused()) return;
    flushSync(() => setText((typed) => typed || remembered));
  });
}
