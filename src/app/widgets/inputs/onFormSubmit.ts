import type { FormEvent } from "react";
import { isComputer } from "#app/platform/phone";

/**
 * For a form that the app sends itself: the browser stays where it is, and the keyboard goes. On a computer one types on in
 * the same field.
 */
export const onFormSubmit =
  (send: () => void) =>
  (event: FormEvent): void => {
    event.preventDefault();
    const field = document.activeElement as HTMLElement | null;
    field?.blur();
    if (isComputer()) field?.focus();
    send();
  };
