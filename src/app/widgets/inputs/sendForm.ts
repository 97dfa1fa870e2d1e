import type { FormEvent } from "react";

/** For a form that the app sends itself: the browser stays where it is, and the keyboard goes. */
export const sendForm =
  (send: () => void) =>
  (event: FormEvent): void => {
    event.preventDefault();
    (document.activeElement as HTMLElement | null)?.blur();
    send();
  };
