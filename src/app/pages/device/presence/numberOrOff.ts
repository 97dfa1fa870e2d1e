import { integerParser } from "#app/base/integerParser";

/** Returns a parser for an integer in this range, or for 0, which means "off". Any text after a 0 is ignored. */
export const numberOrOff = (lowest: number, highest: number) => (text: string) =>
  Number.parseInt(text, 10) === 0 ? 0 : integerParser(lowest, highest)(text);
