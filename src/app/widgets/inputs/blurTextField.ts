/** Takes the focus from a text field, which hides the keyboard; tells whether one had it. */
export function blurTextField(): boolean {
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement)) return false;
  field.blur();
  return true;
}
