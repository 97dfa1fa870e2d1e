/** Whether there is a value: peers leave one out, send null, or an empty text. */
export const hasValue = (value: unknown): boolean => (value ?? "") !== "";
