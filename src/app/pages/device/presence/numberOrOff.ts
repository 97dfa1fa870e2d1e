import { integerParser } from "#app/base/integerParser";

/** Reads a whole number in this range, or 0 for "off", whatever stands behind it. */
export const numberOrOff = (lowest: number, highest: number) => (text: string) =>
  Number.parseInt(text, 10) === 0 ? 0 : integerParser(lowest, highest)(text);
