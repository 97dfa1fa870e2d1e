/* Icon paths that the icon set lacks, on the same 24 x 24 grid. */

const box = (x: number, y: number, w: number, h: number, r: number): string =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1-${r} ${r}h-${w - 2 * r}a${r} ${r} 0 0 1-${r}-${r}v-${h - 2 * r}a${r} ${r} 0 0 1 ${r}-${r}z`;

const HALVES = [6, 12.8];
const THIRDS = [5.6, 10.3, 15];
const KEYS = [
  box(6.5, 6.5, 11, 11, 1.6),
  box(6, 6, 5.2, 12, 1.4) + box(12.8, 6, 5.2, 12, 1.4),
  THIRDS.map((x) => box(x, 6, 3.4, 12, 1.2)).join(""),
  HALVES.map((x) => HALVES.map((y) => box(x, y, 5.2, 5.2, 1.3)).join("")).join(""),
  HALVES.map((x) => box(x, 6, 5.2, 5.2, 1.3)).join("") + THIRDS.map((x) => box(x, 12.8, 3.4, 5.2, 1.1)).join(""),
  THIRDS.map((x) => HALVES.map((y) => box(x, y, 3.4, 5.2, 1.1)).join("")).join(""),
];

/** A wall panel with one to six buttons, which are cut out of a plate. */
export const panelPath = (count: number): string => box(3, 3, 18, 18, 3.5) + KEYS[count - 1];

/** A split air conditioner: the indoor unit with its outlet and three streams of air. */
export const airConditionerPath =
  box(2, 4, 20, 10, 2.4) + box(5, 10, 14, 1.6, 0.8) + [6.4, 11.1, 15.8].map((x) => box(x, 16, 1.8, 4.4, 0.9)).join("");

const rail = box(2, 3, 20, 2, 0.8);

/** A shade with slats from the rail down to `end`. `lean` slants them, as under a sloping roof. */
export function slatShadePath(end: number, pitch: number, slat: number, lean = 0): string {
  let path = rail;
  for (let y = 6.2; y + slat <= end; y += pitch) {
    const shift = (lean * (y - 6)) / 15;
    const width = 16 - (2 * lean * (y - 6)) / 15;
    path += `M${4 + shift} ${y}h${width}v${slat}h-${width}z`;
  }
  return path;
}

/** A honeycomb shade from the rail down to `end`. */
export function honeycombShadePath(end: number): string {
  let path = rail;
  for (let y = 6.2; y + 3.4 <= end; y += 3.8) path += `M4 ${y + 1.7}l1.6-1.7h12.8l1.6 1.7-1.6 1.7H5.6z`;
  return path;
}
