/** A place on the colour wheel: the angle is the hue in degrees, clockwise from the right, the distance the saturation. */
interface WheelPlace {
  hue: number;
  saturation: number;
}

/** Red, green and blue of a colour text (RRGGBB). */
export const levelsOf = (color: string): number[] =>
  [0, 2, 4].map((start) => Number.parseInt(color.slice(start, start + 2), 16));

/** The colour text of whole levels. */
export const colorOf = (levels: number[]): string =>
  levels.map((level) => level.toString(16).padStart(2, "0")).join("");

/** The place of a colour (RRGGBB); how bright it is doesn't matter. */
export function wheelPositionOf(color: string): WheelPlace {
  const [red = 0, green = 0, blue = 0] = levelsOf(color);
  const most = Math.max(red, green, blue);
  const span = most - Math.min(red, green, blue);
  if (span === 0) return { hue: 0, saturation: 0 };
  const sector =
    most === red ? (green - blue) / span : most === green ? 2 + (blue - red) / span : 4 + (red - green) / span;
  return { hue: (sector * 60 + 360) % 360, saturation: span / most };
}

/** The colour (RRGGBB) of a place, at full brightness. */
export function colorAt({ hue, saturation }: WheelPlace): string {
  const channel = (shift: number): number => {
    const sector = (shift + hue / 60) % 6;
    const level = 1 - saturation * Math.max(0, Math.min(sector, 4 - sector, 1));
    return Math.round(255 * level);
  };
  return colorOf([channel(5), channel(3), channel(1)]);
}
