import type { Scape } from "./scape";

const pine = (x: number, y: number, size: number, colour: string): string =>
  `<path transform="translate(${x} ${y}) scale(${size})" fill="${colour}" d="M0-46 9-28H5L14-12H8L18 4H2.5V12h-5V4H-18L-8-12h-6L-5-28h-4z"/>`;
const house = `<circle cx="272" cy="672" r="84" fill="url(#lglow)"/><path d="M238 664h68v34h-68z" fill="#143642"/><path d="M230 668l42-34 42 34v3h-84z" fill="#0d2833"/><path d="M291 640h8v20h-8z" fill="#0d2833"/><g fill="#ffd08a"><rect x="247" y="675" width="13" height="13" rx="1.5"/><rect x="284" y="675" width="13" height="13" rx="1.5"/><path d="M266 698v-17a6 6 0 0 1 12 0v17z"/></g><path d="M253.500 675v13M247 681.500h13M290.500 675v13M284 681.500h13" stroke="#143642" stroke-width="1.200"/>`;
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
/** Behind the login pages: dusk, with one lit house. Its upper two thirds are dark enough for white text. */
export const loginBackground: Scape = {
  sky: ["#12303c", "#1d4654", "#2f6475", "#4c8394", "#86aab0"],
  ridges: [
    [560, 34, 7, "#3b7080", "#5f94a2", 0.55],
    [628, 36, 19, "#2a5a69", "#467c8b", 0.55],
  ],
  under: `<g fill="#fff" opacity=".5">${stars}</g>`,
  over: `<defs><radialGradient id="lglow"><stop stop-color="#ffcf8a" stop-opacity=".5"/><stop offset="1" stop-color="#ffcf8a" stop-opacity="0"/></radialGradient><linearGradient id="lnear" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#1b4350"/><stop offset="1" stop-color="#0d2833"/></linearGradient></defs>${house}<path d="M0 720C70 690 150 700 230 697s110-6 160-14V844H0z" fill="url(#lnear)"/>${pine(212, 694, 0.8, "#102e39")}${pine(196, 698, 0.55, "#143642")}${pine(334, 688, 0.95, "#102e39")}${pine(354, 688, 0.65, "#143642")}${pine(40, 712, 1.15, "#102e39")}${pine(68, 708, 0.75, "#143642")}`,
};
