import { hexOfRgb, rgbOfHex } from "./hueWheel";

export const isHexColor = (text: unknown): text is string => typeof text === "string" && /^[\da-f]{6}$/i.test(text);

/** Converts red, green and blue of an RRGGBB color with `channel`. */
const convert = (color: string, channel: (level: number) => number): string =>
  hexOfRgb(rgbOfHex(color).map((level) => Math.floor(channel(level))));

/** Converts a picker color to a lamp color, whose channels go from 0 to 100 instead of 255. */
export const lampColorOf = (picked: string | undefined): string =>
  isHexColor(picked) ? convert(picked, (level) => (100 * level) / 255) : "076464";

/** Converts a lamp color to a picker color. Returns the initial color of a lamp if `reported` isn't a color. */
export const pickerColorOf = (reported: unknown): string =>
  isHexColor(reported) ? convert(reported, (level) => (255 * Math.min(100, level)) / 100) : "12FFDD";

/**
 * Remembers the last picked color. Converting it for the lamp and back loses precision, so the picker would move when
 * the lamp reports the color that it was sent.
 */
export class LampColor {
  #picked = "";
  #sent = "";

  toLamp(picked: string | undefined): string {
    const sent = lampColorOf(picked);
    if (isHexColor(picked)) [this.#picked, this.#sent] = [picked, sent];
    return sent;
  }

  toPicker(reported: unknown): string {
    const isLastSent = isHexColor(reported) && reported.toLowerCase() === this.#sent;
    return isLastSent ? this.#picked : pickerColorOf(reported);
  }
}
