import { svg, verticalGradient } from "./draw";
import { tints } from "./tints";

/* Weather icons are composed of a few words per weather code: the sky, and what falls or blows below it. */

const PLACES = [[50], [38, 62], [30, 50, 70]];
const drops = (count: number, drop: (x: number, y: number) => string): string =>
  PLACES[count - 1]!.map((x, index) => drop(x, index % 2 ? 86 : 82)).join("");

const CLOUD = "M25 72a18 18 0 0 1-1.6-35.9 25 25 0 0 1 48-3.6A20 20 0 0 1 75 72z";
const strokes = (color: string, width: number, body: string, open = true): string =>
  `<g stroke="${color}" stroke-width="${width}" stroke-linecap="round"${open ? ' fill="none"' : ""}>${body}</g>`;

/** `behind`: something covers a part of the sun or moon. `count`: number of drops or flakes. */
const PARTS: Record<string, (behind: boolean, count: number) => string> = {
  sun(behind) {
    const position = behind ? 'cx="68" cy="30"' : 'cx="50" cy="50"';
    return `<circle ${position} r="${behind ? 28 : 40}" fill="#ffc861" opacity=".28"/><circle ${position} r="${behind ? 19 : 27}" fill="url(#w-sun)"/>`;
  },
  moon: (behind) =>
    `<path transform="${behind ? "translate(47 2) scale(0.9)" : "translate(18 17) scale(1.2)"}" fill="url(#w-moon)" d="M30 4A24 24 0 1 0 50 38 21 21 0 0 1 30 4z"/>`,
  cloud: () => `<path fill="url(#w-cloud)" d="${CLOUD}"/>`,
  grey: () => `<path fill="url(#w-grey)" d="${CLOUD}"/>`,
  rain: (_, count) =>
    strokes(
      "#4f9fd0",
      6.5,
      drops(count, (x, y) => `<path d="M${x + 2} ${y - 1}l-4 10"/>`),
      false,
    ),
  snow: (_, count) => `<g fill="#7db9dc">${drops(count, (x, y) => `<circle cx="${x}" cy="${y + 2}" r="5"/>`)}</g>`,
  hail: (_, count) => `<g fill="#5f8fb0">${drops(count, (x, y) => `<path d="M${x} ${y - 3}l5 5-5 5-5-5z"/>`)}</g>`,
  bolt: () => `<path fill="#f2a53a" d="M53 60 38 80h10l-4 16 18-22H51l6-14z"/>`,
  fog: () => strokes("#9db7c2", 6, `<path d="M20 84h44M40 95h40"/>`, false),
  dust: () => strokes("#cfa873", 6, `<path d="M16 34h50M28 50h56M16 66h42M34 82h42"/>`),
  wind: () =>
    strokes(
      "#6fa8ba",
      6.5,
      `<path d="M14 40h44a11 11 0 1 0-11-11M14 56h62a11 11 0 1 1-11 11M14 72h30a9 9 0 1 1-9 9"/>`,
    ),
  storm: () =>
    strokes(
      "#5a8fa6",
      8,
      `<circle cx="50" cy="50" r="13"/><path d="M63 50a28 28 0 0 1-34 27M37 50a28 28 0 0 1 34-27"/>`,
    ),
  hot: () => `<path fill="#e2694f" d="M78 58V26a8 8 0 0 1 16 0v32a13 13 0 1 1-16 0z" transform="translate(-8 8)"/>`,
  cold: () => `<path fill="${tints.climate.a}" d="M42 58V22a8 8 0 0 1 16 0v36a14 14 0 1 1-16 0z"/>`,
  none: () =>
    `<path fill="url(#w-cloud)" d="${CLOUD}"/><g fill="#8fa9b4"><circle cx="35" cy="53" r="4"/><circle cx="49" cy="53" r="4"/><circle cx="63" cy="53" r="4"/></g>`,
};

const SKIES = [
  ["sun", "#ffc95c", "#f2a03a"],
  ["moon", "#8fb0cf", "#6a8fb5"],
  ["cloud", "#ffffff", "#cfe0e8"],
  ["grey", "#dfe8ec", "#a9bec8"],
]
  .map(([name, top, bottom]) => verticalGradient(`w-${name}`, top!, bottom!))
  .join("");

/** By weather code 0 to 38, ten per line. */
const CODES = [
  "sun|moon|sun|moon|sun cloud|sun cloud|moon cloud|sun grey|moon grey|grey",
  "sun cloud rain2|grey bolt|grey bolt hail2|cloud rain1|cloud rain2|grey rain3|grey rain3|grey rain3|grey rain3 bolt|cloud hail2",
  "cloud hail1 rain2|sun cloud snow1|cloud snow1|cloud snow2|grey snow3|grey snow3|dust|dust|sun dust|dust",
  "cloud fog|sun fog|wind|wind|storm|storm|storm|cold|sun hot",
]
  .join("|")
  .split("|");

/** Draws the icon for a weather code. Unknown codes show an icon for unknown weather. */
export function weatherIcon(code: number): string {
  const words = (CODES[code] ?? "none").split(" ");
  const behind = words.some((word) => /cloud|grey|hot|dust/.test(word));
  const parts = words.map((word) => PARTS[word.replace(/\d/, "")]!(behind, Number(word.slice(-1))));
  return svg(100, 100, `<defs>${SKIES}</defs>${parts.join("")}`);
}
