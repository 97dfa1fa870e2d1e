/**
 * The colours that have a name, for pages, pictures and charts alike. In a stylesheet `danger` is `var(--danger)`; white and
 * the tints of single drawings stand where they are used.
 */
export const palette = {
  main: "#6fb0c1",
  "main-60": "rgba(111,176,193,0.6)",
  text: "#494949",
  "text-off": "#898989",
  /** Notes, captions and what isn't chosen; beside readings in a cooler grey. */
  "text-note": "#6b6b6b",
  "text-note-cool": "#5f6b70",
  "page-inner": "#f8f8f8",
  bar: "#fcfcfc",
  veil: "rgba(227,226,223,0.8)",
  field: "#f2f2f2",
  line: "#e8e8e8",
  "gap-ground": "#f5f5f5",
  /** What destroys, and what alarms. */
  danger: "#d35858",
  yellow: "rgb(242,176,62)",
  /** A key of a panel that can't be chosen. */
  barred: "rgba(180,205,213,1.0)",
  /** What isn't chosen, is off, or has no code yet. */
  vacant: "#9b9b9b",
  "vacant-50": "rgba(155,155,155,0.5)",
  /** Tints of the main colour. */
  "main-50": "#f0f7f9",
  "main-100": "#e3f2f5",
  "main-200": "#b7dce5",
  "main-ink": "#35808f",
  "main-deep": "#24505c",
  /** Bare glyphs; `glyph-off` is also that of a device that is off, `glyph-pale` that of what can't be tapped. */
  glyph: "#5f737d",
  "glyph-off": "#7d868b",
  "glyph-pale": "#b4b9bb",
} as const;
