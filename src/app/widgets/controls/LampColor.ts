import { colorOf, levelsOf } from "./hueWheel";

export const isColor = (text: unknown): text is string => typeof text === "string" && /^[\da-f]{6}$/i.test(text);

/** Converts each of the three channels of a colour text. */
const convert = (color: string, channel: (level: number) => number): string =>
  colorOf(levelsOf(color).map((level) => Math.floor(channel(level))));

/** Picker colours have channels from 0 to 255, a lamp's from 0 to 100. */
export const lampColorOf = (picked: string | undefined): string =>
  isColor(picked) ? convert(picked, (level) => (100 * level) / 255) : "076464";

/** Whatever is no colour shows as the one that a lamp begins with. */
export const pickerColorOf = (reported: unknown): string =>
  isColor(reported) ? convert(reported, (level) => (255 * Math.min(100, level)) / 100) : "12FFDD";

/**
 * The way to the lamp and back loses a little, so the last colour is remembered: the picker stays where it is when the lamp
 * reports the colour that it was given.
 */
export class LampColor {
  #picked = "";
  #sent = "";

  toLamp(picked: string | undefined): string {
    const sent = lampColorOf(picked);
    if (isColor(picked)) [this.#picked, this.#sent] = [picked, sent];
    return sent;
  }

  toPicker(reported: unknown): string {
    const isOwn = isColor(reported) && reported.toLowerCase() === this.#sent;
    return isOwn ? this.#picked : pickerColorOf(reported);
  }
}
