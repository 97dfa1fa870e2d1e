/** Vibrates briefly to confirm an input. Some phones don't allow that to a page. */
export const vibrate = (): void => void navigator.vibrate?.(100);
