import { palette } from "#app/look/palette";

/** Icon colors: gradient from `a` to `b` behind active icons, `pale` behind the others, with the glyph in `deep`. */
export const tints = {
  light: { a: "#f6ad48", b: "#df9130", pale: "#ffefdb", deep: "#c2740c" },
  /** Clearly different from the red of an alarm. */
  heat: { a: "#ee9152", b: "#d4753a", pale: "#ffece0", deep: "#b15f2c" },
  climate: { a: "#5b9fd4", b: "#3b88b8", pale: "#e4f2fc", deep: "#357aa8" },
  shade: { a: "#63adbf", b: "#43909f", pale: palette["main-100"], deep: palette["main-ink"] },
  media: { a: "#a37fbf", b: "#8769a8", pale: "#f3ecfa", deep: "#7f61a0" },
  power: { a: "#5eb08a", b: "#4b976c", pale: "#e4f4eb", deep: "#3a8360" },
  alarm: { a: "#e3685e", b: "#c74e50", pale: "#ffe9e6", deep: "#b8474a" },
  panel: { a: "#8297a2", b: "#667b85", pale: "#ecf1f4", deep: palette.glyph },
};

export type Tint = keyof typeof tints;
