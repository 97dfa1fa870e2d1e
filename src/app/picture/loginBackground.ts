import type { Landscape } from "./landscape";

/** Colors of the house, its hill and its pines. */
interface Light {
  wall: string;
  roof: string;
  window: string;
  hill: [top: string, foot: string];
  /** Colors of the trees in `PINES`. */
  pines: string[];
}

const PINES: [x: number, y: number, size: number][] = [
  [212, 694, 0.8],
  [196, 698, 0.55],
  [334, 688, 0.95],
  [354, 688, 0.65],
  [40, 712, 1.15],
  [68, 708, 0.75],
];

function houseOnHill(id: string, { wall, roof, window, hill: [top, foot], pines }: Light, bars = ""): string {
  const house = `<path d="M238 664h68v34h-68z" fill="${wall}"/><path d="M230 668l42-34 42 34v3h-84z" fill="${roof}"/><path d="M291 640h8v20h-8z" fill="${roof}"/><g fill="${window}"><rect x="247" y="675" width="13" height="13" rx="1.5"/><rect x="284" y="675" width="13" height="13" rx="1.5"/><path d="M266 698v-17a6 6 0 0 1 12 0v17z"/></g>${bars}`;
  const hill = `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${foot}"/></linearGradient><path d="M0 720C70 690 150 700 230 697s110-6 160-14V844H0z" fill="url(#${id})"/>`;
  const trees = PINES.map(
    ([x, y, size], i) =>
      `<path transform="translate(${x} ${y}) scale(${size})" fill="${pines[i]}" d="M0-46 9-28H5L14-12H8L18 4H2.5V12h-5V4H-18L-8-12h-6L-5-28h-4z"/>`,
  );
  return house + hill + trees.join("");
}

const stars = [
  [40, 66],
  [92, 30],
  [150, 58],
  [214, 26],
  [262, 74],
  [318, 40],
  [356, 104],
  [22, 140],
  [372, 196],
  [18, 236],
  [366, 290],
  [30, 330],
  [196, 96],
]
  .map(([x, y], i) => `<circle cx="${x}" cy="${y}" r="${i % 3 ? 0.9 : 1.4}"/>`)
  .join("");

const glow = `<radialGradient id="lglow"><stop stop-color="#ffcf8a" stop-opacity=".5"/><stop offset="1" stop-color="#ffcf8a" stop-opacity="0"/></radialGradient><circle cx="272" cy="672" r="84" fill="url(#lglow)"/>`;
const dusk: Light = {
  wall: "#143642",
  roof: "#0d2833",
  window: "#ffd08a",
  hill: ["#1b4350", "#0d2833"],
  pines: ["#102e39", "#143642", "#102e39", "#143642", "#102e39", "#143642"],
};
const bars = `<path d="M253.500 675v13M247 681.500h13M290.500 675v13M284 681.500h13" stroke="#143642" stroke-width="1.200"/>`;

/** Background of the login pages: dusk, with one lit house. The upper two thirds are dark enough for white text. */
export const loginBackground: Landscape = {
  sky: ["#12303c", "#1d4654", "#2f6475", "#4c8394", "#86aab0"],
  ridges: [
    [560, 34, 7, "#3b7080", "#5f94a2", 0.55],
    [628, 36, 19, "#2a5a69", "#467c8b", 0.55],
  ],
  under: `<g fill="#fff" opacity=".5">${stars}</g>`,
  over: glow + houseOnHill("lnear", dusk, bars),
};

const day: Light = {
  wall: "#fbf6ee",
  roof: "#6fa3b3",
  window: "#a9cbd5",
  hill: ["#a3c6d0", "#7fb0be"],
  pines: ["#7aa9b6", "#8ab5c1", "#7aa9b6", "#8ab5c1", "#6b9dab", "#7aa9b6"],
};

/** The landscape of the login page by day, for dark text. */
export const accountBackground: Landscape = {
  sky: ["#e6f0f3", "#f2f6f6", "#fbf5ec", "#fbeedf"],
  sun: [112, 548, 19, "#fff0d2", "#fffdf8"],
  ridges: [
    [560, 34, 7, "#d3e3e8", "#eff0eb", 0.55],
    [628, 36, 19, "#b9d4dc", "#dfe9ea", 0.55],
  ],
  over: houseOnHill("anear", day),
};
