/**
 * A position on the color wheel: the angle is the hue (degrees, clockwise from the right), the distance from the center
 * is the saturation (0 to 1).
 */
interface WheelPosition {
  hue: number;
  saturation: number;
}

/** Returns red, green and blue (0 to 255) of an RRGGBB color. */
export const rgbOfHex = (color: string): number[] =>
  [0, 2, 4].map((start) => Number.parseInt(color.slice(start, start + 2), 16));

/** Returns the RRGGBB color of red, green and blue, which must be whole numbers. */
export const hexOfRgb = (levels: number[]): string =>
  levels.map((level) => level.toString(16).padStart(2, "0")).join("");

/** Returns the position of an RRGGBB color on the wheel, whatever its brightness. */
export function wheelPositionOf(color: string): WheelPosition {
  const [red = 0, green = 0, blue = 0] = rgbOfHex(color);
  const max = Math.max(red, green, blue);
  const span = max - Math.min(red, green, blue);
  if (span === 0) return { hue: 0, saturation: 0 };
  const sector =
    max === red ? (green - blue) / span : max === green ? 2 + (blue - red) / span : 4 + (red - green) / span;
  return { hue: (sector * 60 + 360) % 360, saturation: span / max };
}

/** Returns the RRGGBB color at a position, at full brightness. */
export function colorAt({ hue, saturation }: WheelPosition): string {
  const channel = (shift: number): number => {
    const sector = (shift + hue / 60) % 6;
    const level = 1 - saturation * Math.max(0, Math.min(sector, 4 - sector, 1));
    return Math.round(255 * level);
  };
  return hexOfRgb([channel(5), channel(3), channel(1)]);
}
