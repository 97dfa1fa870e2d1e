import { palette } from "#app/look/palette";
import type { Landscape } from "./landscape";

/* Parts of a living room. */
const sofa = `<path d="M222 172h146" stroke="${palette["main-deep"]}" stroke-opacity=".12" stroke-width="5" stroke-linecap="round"/><rect x="232" y="108" width="126" height="44" rx="12" fill="#7fb4c3"/><path d="M295 112v38" stroke="#6ba3b3" stroke-width="2"/><rect x="220" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="348" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="236" y="139" width="118" height="25" rx="7" fill="#8fc0cd"/><path d="M295 141v21" stroke="#7fb4c3" stroke-width="2"/><rect x="246" y="119" width="25" height="23" rx="6" transform="rotate(-9 258 130)" fill="#f6d9b4"/><path d="M232 165v6M358 165v6" stroke="#4b7f8d" stroke-width="4" stroke-linecap="round"/>`;
const lamp = `<circle cx="202" cy="76" r="62" fill="url(#hglow)"/><path d="M202 88v82" stroke="#6d8791" stroke-width="3"/><path d="M190 171h24" stroke="#6d8791" stroke-width="4" stroke-linecap="round"/><path d="M192 58h20l9 30h-38z" fill="#ffdf9f"/>`;
const plant = `<g fill="#7fae93"><path d="M155 138c-3-24-14-34-26-38 2 18 10 32 26 38zM156 138c0-28 8-42 20-50 3 20-4 38-20 50zM155 138c-1-30-6-44-10-54-8 18-4 40 10 54z"/></g><path d="M142 137h27l-4 34h-19z" fill="#f4e6d6"/>`;
const frame = `<rect x="236" y="54" width="48" height="36" rx="3" fill="#fff"/><path d="M240 83l13-14 9 8 7-9 11 14v4h-40z" fill="#b9d6de"/><circle cx="270" cy="64" r="4" fill="#f7cf94"/>`;

/* Illustrates a linkage: a sensor detects a person, then the light goes on and the curtains close. */
const pane = `<rect x="158" y="52" width="100" height="84" rx="4" fill="#fff"/><path fill="url(#hdusk)" d="M163 57h90v74h-90z"/><circle cx="208" cy="112" r="10" fill="#fff6e6"/><path d="M163 118q22-12 45-2t45-4v19h-90z" fill="#7fa9b6"/><path d="M208 57v74" stroke="#fff" stroke-width="3"/>`;
const curtains = `<path d="M146 46h124" stroke="#6d8791" stroke-width="4" stroke-linecap="round"/><path d="M150 48h32q-2 60-10 106h-22z" fill="#8fc0cd"/><path d="M234 48h32v106h-22q-8-46-10-106z" fill="#8fc0cd"/><path d="M161 48q0 60-3 106M171 48q-1 60-6 106M255 48q0 60 3 106M245 48q1 60 6 106" fill="none" stroke="#76aebd" stroke-width="2"/>`;
const light = `<circle cx="322" cy="92" r="78" fill="url(#hlight)"/><path d="M322 0v62" stroke="#6d8791" stroke-width="2.500"/><path d="M322 60c-17 0-27 12-28 26h56c-1-14-11-26-28-26z" fill="#ffdf9f"/><path d="M313 86a9 7 0 0 0 18 0z" fill="#fffaf0"/>`;
const table = `<path d="M290 134h64" stroke="#c9b49a" stroke-width="6" stroke-linecap="round"/><path d="M299 137v33M345 137v33" stroke="#b7a184" stroke-width="4" stroke-linecap="round"/><rect x="301" y="120" width="26" height="11" rx="2" fill="#f6d9b4"/><rect x="304" y="111" width="21" height="9" rx="2" fill="#7fb4c3"/>`;
const sensor = `<g transform="translate(-16 28)"><rect x="62" y="62" width="20" height="30" rx="6" fill="#fff"/><circle cx="72" cy="73" r="5" fill="${palette["main-200"]}"/><path d="M62 108a14 14 0 0 0 20 0M55 115a24 24 0 0 0 34 0M48 122a34 34 0 0 0 48 0" fill="none" stroke="${palette.main}" stroke-width="2.500" stroke-linecap="round"/></g>`;
const way = `<path d="M66 86C92 26 186 4 238 40" fill="none" stroke="${palette.main}" stroke-width="2.500" stroke-linecap="round" stroke-dasharray="0.100 8"/>`;

/** Headers of the tabs, 390 x 211. Draw nothing between 285 and 365 from the left: the speech ball covers it. */
export const tabHeaders: Record<string, [id: string, landscape: Landscape]> = {
  room_background: [
    "hr",
    {
      sky: ["#e3eef1", "#eef3f3", "#f6f2ec"],
      over: `<defs><radialGradient id="hglow"><stop stop-color="#ffe2a8" stop-opacity=".75"/><stop offset="1" stop-color="#ffe2a8" stop-opacity="0"/></radialGradient></defs><path d="M0 170h390v41H0z" fill="#efe8df"/><g transform="translate(-88)">${frame}${lamp}${plant}${sofa}</g>`,
    },
  ],
  linkage_background: [
    "hl",
    {
      sky: ["#dbe8ed", "#f4efe7"],
      over: `<defs><linearGradient id="hdusk" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#8fb9c8"/><stop offset="1" stop-color="#fbdcb6"/></linearGradient><radialGradient id="hlight"><stop stop-color="#ffe2a8" stop-opacity=".85"/><stop offset="1" stop-color="#ffe2a8" stop-opacity="0"/></radialGradient></defs><path fill="#efe8df" d="M0 170h390v41H0z"/><g transform="translate(-34 12) scale(.92)">${pane}${curtains}</g><g transform="translate(-68)">${light}${table}</g>${sensor}${way}`,
    },
  ],
  side_background: [
    "hm",
    {
      sky: ["#cfe4ec", "#e6eff0", "#faebdc"],
      sun: [266, 140, 14, "#fff0d6", "#fffaf0"],
      ridges: [
        [146, 20, 7, "#d5e1e3", "#f3ece3", 0.55],
        [172, 20, 19, "#b5d1d9", "#e0e8e8", 0.55],
        [196, 14, 31, "#93bdca", "#c6dbe1"],
      ],
    },
  ],
};
