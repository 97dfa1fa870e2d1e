/** Whether somebody is in a text field: what comes late leaves it, and what stands around it, alone. */
export const isTextFieldFocused = (): boolean => document.activeElement instanceof HTMLInputElement;
