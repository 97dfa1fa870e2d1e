/** The length that limits typed names: whatever lies above U+00FF, such as a Chinese character, counts twice. */
export const getBytes = (text: string): number => text.length + (text.match(/[\u0100-\uffff]/g) ?? []).length;
