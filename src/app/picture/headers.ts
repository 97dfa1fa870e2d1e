import type { Scape } from "./scape";

/* Pieces of a living room. */
const sofa = `<path d="M222 172h146" stroke="#24505c" stroke-opacity=".12" stroke-width="5" stroke-linecap="round"/><rect x="232" y="108" width="126" height="44" rx="12" fill="#7fb4c3"/><path d="M295 112v38" stroke="#6ba3b3" stroke-width="2"/><rect x="220" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="348" y="124" width="22" height="42" rx="10" fill="#6ba3b3"/><rect x="236" y="139" width="118" height="25" rx="7" fill="#8fc0cd"/><path d="M295 141v21" stroke="#7fb4c3" stroke-width="2"/><rect x="246" y="119" width="25" height="23" rx="6" transform="rotate(-9 258 130)" fill="#f6d9b4"/><path d="M232 165v6M358 165v6" stroke="#4b7f8d" stroke-width="4" stroke-linecap="round"/>`;
const lamp = `<circle cx="202" cy="76" r="62" fill="url(#hglow)"/><path d="M202 88v82" stroke="#6d8791" stroke-width="3"/><path d="M190 171h24" stroke="#6d8791" stroke-width="4" stroke-linecap="round"/><path d="M192 58h20l9 30h-38z" fill="#ffdf9f"/>`;
const plant = `<g fill="#7fae93"><path d="M155 138c-3-24-14-34-26-38 2 18 10 32 26 38zM156 138c0-28 8-42 20-50 3 20-4 38-20 50zM155 138c-1-30-6-44-10-54-8 18-4 40 10 54z"/></g><path d="M142 137h27l-4 34h-19z" fill="#f4e6d6"/>`;
const frame = `<rect x="236" y="54" width="48" height="36" rx="3" fill="#fff"/><path d="M240 83l13-14 9 8 7-9 11 14v4h-40z" fill="#b9d6de"/><circle cx="270" cy="64" r="4" fill="#f7cf94"/>`;

/** Headers of the tabs, 390 x 211: quiet on the left, where text stands. */
export const headers: Record<string, [id: string, scape: Scape]> = {
  room_background: [
    "hr",
    {
      sky: ["#e3eef1", "#eef3f3", "#f6f2ec"],
      over: `<defs><radialGradient id="hglow"><stop stop-color="#ffe2a8" stop-opacity=".75"/><stop offset="1" stop-color="#ffe2a8" stop-opacity="0"/></radialGradient></defs><path d="M0 170h390v41H0z" fill="#efe8df"/>${frame}${lamp}${plant}${sofa}`,
    },
  ],
  linkage_background: [
    "hl",
    {
      sky: ["#dbe9ee", "#f3efe8", "#fbe9d8"],
      sun: [286, 140, 15, "#fffaf0", "#fff0d6"],
      ridges: [
        [146, 16, 7, "#d4e0e2", "#f1ebe2"],
        [166, 18, 19, "#b3d0d8", "#dfe7e7"],
        [192, 12, 31, "#8fbac7", "#c4dae0"],
      ],
    },
  ],
  side_background: [
    "hm",
    {
      sky: ["#cfe4ec", "#e6eff0", "#faebdc"],
      sun: [286, 140, 15, "#fffaf0", "#fff0d6"],
      ridges: [
        [146, 20, 7, "#d5e1e3", "#f3ece3", 0.55],
        [172, 20, 19, "#b5d1d9", "#e0e8e8", 0.55],
        [196, 14, 31, "#93bdca", "#c6dbe1"],
      ],
    },
  ],
};
