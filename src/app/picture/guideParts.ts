import { palette } from "#app/look/palette";
import { tints } from "./tints";

/*
 * Parts of the illustrations that show how to prepare a device for adding. The device is white, the part to touch has
 * the main color and an arrow, blinking lights have rays.
 */
const TOUCH = palette["main-ink"];
export const DARK = palette.glyph;
export const PALE = palette["main-50"];
export const EDGE = palette["main-200"];
const ROUND = 'fill="none" stroke-linecap="round" stroke-linejoin="round"';

/* The functions return SVG. `x` and `y` are the upper left corner of a rectangle, and the center of other parts. */

export const strokedPath = (path: string, width: number, stroke: string = DARK): string =>
  `<path d="${path}" ${ROUND} stroke="${stroke}" stroke-width="${width}"/>`;
export const box = (x: number, y: number, w: number, h: number, r: number, fill = "#fff"): string =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" stroke="${EDGE}" stroke-width="3"/>`;
export const ring = (x: number, y: number, r: number, fill = "#fff"): string =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" stroke="${EDGE}" stroke-width="3"/>`;
export const key = (x: number, y: number, w: number, h: number): string =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="4" fill="${TOUCH}"/>`;
export const knob = (x: number, y: number, r: number): string =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${TOUCH}"/>`;
export const lights = (y: number, ...places: number[]): string =>
  places.map((x) => `<circle cx="${x}" cy="${y}" r="3.500" fill="${EDGE}"/>`).join("");
export const holes = (x: number, y: number, scale = 1): string =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${strokedPath("M0-20v10M-12 6l-7 8M12 6l7 8", 6)}</g>`;

const FROM = { right: 0, below: 90, above: -90 };
/** Draws an arrow with its tip at x, y. */
export const arrow = (x: number, y: number, from: keyof typeof FROM = "right"): string =>
  `<g transform="translate(${x} ${y}) rotate(${FROM[from]})">${strokedPath("M24 0H0m9-9l-9 9 9 9", 5, TOUCH)}</g>`;

export const COLORS = {
  amber: [tints.light.b, tints.light.a],
  red: [palette.danger, "#e58a8a"],
  green: [tints.power.deep, "#6fb391"],
  blue: ["#2f74b5", "#7fb0dc"],
} as const;
/** Draws a blinking light. Use amber unless the text next to the illustration mentions a color. */
export const blink = (x: number, y: number, color: keyof typeof COLORS = "amber"): string => {
  const [lamp, rays] = COLORS[color];
  const waves = strokedPath("M-10-7a12 12 0 0 1 20 0M-15-13a20 20 0 0 1 30 0", 2.5, rays);
  return `<g transform="translate(${x} ${y})"><circle r="4.500" fill="${lamp}"/>${waves}</g>`;
};
