import type { Landscape } from "./landscape";
import { windowLight } from "./windowLight";

/**
 * The six wallpapers by number; new houses have the second one. Keep the upper half light, so that dark text is
 * readable. There is no disc of the sun, because the weather icon may show one.
 */
export const wallpapers: Landscape[] = [
  {
    sky: ["#dbe8ec", "#e9f1f2", "#f4f3ef"],
    sun: [232, 172, 19, "#ffffff"],
    ridges: [
      [176, 30, 11, "#d6e3e8", "#ebf1f3", 0.55],
      [262, 44, 23, "#c3d7de", "#e3edf0", 0.55],
      [380, 56, 37, "#abc7d1", "#dae7eb"],
      [520, 56, 41, "#90b4c1", "#cbdde3"],
      [668, 50, 59, "#729baa", "#a7c5d0", 0.45],
      [790, 34, 5, "#557f8f", "#7ba2b0", 0.45],
    ],
  },
  {
    sky: ["#cbe2eb", "#dfecf0", "#f9ecdd", "#fbe3cd"],
    sun: [232, 170, 19, "#fff0d2"],
    ridges: [
      [176, 24, 7, "#d2e2e8", "#f3ece4", 0.55],
      [250, 44, 19, "#c0d8df", "#e8ecea", 0.55],
      [366, 56, 31, "#a8c8d2", "#dde6e6"],
      [508, 54, 47, "#87b4c1", "#c3d9df"],
      [660, 50, 5, "#669cac", "#a0c4cf", 0.45],
      [786, 34, 63, "#467d8e", "#6fa3b3", 0.45],
    ],
  },
  {
    sky: ["#f0e2d2", "#f8ecde", "#fdf4e8"],
    sun: [232, 168, 19, "#fff4da"],
    ridges: [
      [182, 22, 3, "#f5e4d1", "#faeee2", 0.35],
      [286, 44, 13, "#f0d9bf", "#f7e6d4", 0.3],
      [432, 60, 29, "#e8c9a8", "#f2dcc2", 0.28],
      [598, 54, 43, "#dbb28b", "#eacaa9", 0.25],
      [756, 40, 23, "#c79570", "#d9ab85", 0.25],
    ],
  },
  {
    sky: ["#d7d8ee", "#e6dff0", "#f8e6e6", "#fcebdd"],
    sun: [232, 170, 19, "#fff0e0"],
    ridges: [
      [174, 24, 9, "#e4dbe8", "#f6e9e8", 0.55],
      [256, 42, 21, "#cfc9df", "#ece1e8", 0.55],
      [376, 52, 33, "#b5b1d2", "#ded5e2"],
      [520, 50, 45, "#9b99c4", "#c7c2da"],
      [668, 44, 57, "#7e7fae", "#a8a7cb", 0.45],
      [790, 30, 71, "#62648f", "#8586b0", 0.45],
    ],
  },
  {
    sky: ["#d9e8df", "#e8f0e8", "#f6f4e8"],
    sun: [232, 168, 19, "#fffbe6"],
    ridges: [
      [172, 26, 8, "#d8e6dd", "#edf3ed", 0.55],
      [254, 44, 15, "#c0d9ca", "#e4ede5", 0.55],
      [378, 54, 27, "#a1c5b0", "#d2e3d7"],
      [522, 50, 39, "#82af97", "#b7d2c3"],
      [670, 44, 51, "#66977d", "#93baa4", 0.45],
      [790, 30, 5, "#4c7c64", "#71a087", 0.45],
    ],
  },
  { sky: ["#e4e7e6", "#eceeed", "#e9e6e1", "#dcd8d1"], over: windowLight },
];
