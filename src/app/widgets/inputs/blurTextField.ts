/** Removes the focus from a text field, which hides the keyboard. Returns whether a text field had the focus. */
export function blurTextField(): boolean {
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return false;
  field.blur();
  return true;
}
