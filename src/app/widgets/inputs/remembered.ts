import type { Dispatch, SetStateAction } from "react";
import { flushSync } from "react-dom";
import { isTextFieldFocused } from "./isTextFieldFocused";

/**
 * Fills an empty field with what the phone remembers. That comes a moment after the screen: who is in a field by then goes
 * first, or the first digits typed would end up behind a whole number.
 */
export function prefillField(setText: Dispatch<SetStateAction<string>>, remembered: string): void {
  // Drawn at once, so that nobody gets into the field in between. React can't while it opens the screen, hence afterwards.
  queueMicrotask(() => {
    if (isTextFieldFocused()) return;
    flushSync(() => setText((typed) => typed || remembered));
  });
}
