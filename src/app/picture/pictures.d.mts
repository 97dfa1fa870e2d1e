/** How a device's picture looks: by state for devices, a colour for bare glyphs. */
export type Look = "on" | "off" | "offline" | "stop" | "plain" | (string & {});

/** SVG text of a picture by its name; folder and ending of the name do not matter. */
export function picture(name: string, look?: Look): string;
/** The same as an address for an <img>. */
export function pictureUrl(name: string, look?: Look): string;
