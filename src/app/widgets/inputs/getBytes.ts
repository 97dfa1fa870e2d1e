/** Returns the length of a name as limits count it: characters above U+00FF, such as Chinese ones, count twice. */
export const getBytes = (text: string): number => text.length + (text.match(/[\u0100-\uffff]/g) ?? []).length;
