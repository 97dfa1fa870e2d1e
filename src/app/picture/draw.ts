/** Wraps SVG elements in an SVG image of the size `w` x `h`. */
export const svg = (w: number, h: number, body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}">${body}</svg>`;

/** Draws an icon path (24 x 24 grid) centered at x, y and `size` wide. */
export const iconPath = (path: string, fill: string, x: number, y: number, size: number): string =>
  `<path fill="${fill}" fill-rule="evenodd" transform="translate(${x - size / 2} ${y - size / 2}) scale(${+(size / 24).toFixed(4)})" d="${path}"/>`;

/** Defines a vertical gradient. The SVG images of a page share their ids, so equal ids must mean equal gradients. */
export const verticalGradient = (id: string, top: string, bottom: string): string =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`;
