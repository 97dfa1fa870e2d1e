/** A short one, as a sign that something was understood. Not every phone lets a page do it. */
export const vibrate = (): void => void navigator.vibrate?.(100);
