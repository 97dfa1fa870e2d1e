/** Whether somebody is in a text field: what comes late leaves it, and what stands around it, alone. */
export const isEditing = (): boolean => document.activeElement instanceof HTMLInputElement;
