import { palette } from "#app/look/palette";

/** Styles shared by all charts. */
export const GRAY_TEXT = { color: palette["text-note-cool"], fontSize: 11 };
export const CHART_LINE = { lineStyle: { color: palette.line } };

export const CHART_DEFAULTS = {
  animationDuration: 240,
  animationDurationUpdate: 240,
  animationEasing: "cubicOut",
  textStyle: { fontFamily: "inherit" },
} as const;

/** The box with values that a tap opens. */
export const TOOLTIP = {
  trigger: "axis",
  confine: true,
  padding: [8, 12],
  borderWidth: 0,
  backgroundColor: "#fff",
  textStyle: { color: palette.text, fontSize: 13 },
  extraCssText: "border-radius: 8px; box-shadow: var(--lift-2)",
} as const;
