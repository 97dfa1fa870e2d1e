const WIDTHS: [RegExp, number][] = [
  [/[^ -~]/u, 1],
  [/ /, 0.2],
  [/[Iijl]/, 0.29],
  [/[frt]/, 0.39],
  [/[MWmw]/, 0.9],
];

/** Returns the approximate width (em) of bold text, for styles that depend on it. */
export const boldWidth = (text: string): number =>
  [...text].reduce((width, letter) => width + (WIDTHS.find(([letters]) => letters.test(letter))?.[1] ?? 0.62), 0);
