/** Whether the user is in a text field: data that arrives late must not change the field, or what is around it. */
export const isTextFieldFocused = (): boolean => document.activeElement instanceof HTMLInputElement;
