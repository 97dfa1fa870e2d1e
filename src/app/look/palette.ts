/**
 * Named colors for pages, icons and charts. In a stylesheet, `danger` is `var(--danger)`. White, and the colors of
 * single icons, are written where they are used.
 */
export const palette = {
  main: "#6fb0c1",
  "main-60": "rgba(111,176,193,0.6)",
  text: "#494949",
  "text-off": "#898989",
  /** Notes, captions and unselected options. Next to readings, use the cooler gray. */
  "text-note": "#6b6b6b",
  "text-note-cool": "#5f6b70",
  "page-inner": "#f8f8f8",
  bar: "#fcfcfc",
  veil: "rgba(227,226,223,0.8)",
  field: "#f2f2f2",
  line: "#e8e8e8",
  "gap-ground": "#f5f5f5",
  /** Destructive actions, errors and alarms. */
  danger: "#d35858",
  yellow: "rgb(242,176,62)",
  /** A panel button that can't be selected. */
  barred: "rgba(180,205,213,1.0)",
  /** Unselected, switched off, or without a learned code. */
  vacant: "#9b9b9b",
  "vacant-50": "rgba(155,155,155,0.5)",
  /** Tints of the main color. */
  "main-50": "#f0f7f9",
  "main-100": "#e3f2f5",
  "main-200": "#b7dce5",
  "main-ink": "#35808f",
  "main-deep": "#24505c",
  /** Icons without a background. Also: `glyph-off` for devices that are off, `glyph-pale` for what can't be tapped. */
  glyph: "#5f737d",
  "glyph-off": "#7d868b",
  "glyph-pale": "#b4b9bb",
} as const;
