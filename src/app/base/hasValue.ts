/** Returns whether a field has a value. Peers omit empty fields, or send `null` or an empty string. */
export const hasValue = (value: unknown): boolean => (value ?? "") !== "";
