import type { FormEvent } from "react";
import { isComputer } from "#app/platform/phone";

/**
 * Returns a submit handler that calls `send` instead of loading a new page, and hides the keyboard. On a computer, the
 * field keeps the focus, so that the user can continue typing.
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
