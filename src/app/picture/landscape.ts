type Ridge = [line: number, swing: number, seed: number, colour: string, mist: string, roughness?: number];

/** A landscape: sky, a soft sun, and ridges that fade into mist. */
export interface Landscape {
  /** Colors from top to bottom. */
  sky: string[];
  /** Without a color for its disc, only the glow shows. */
  sun?: [x: number, y: number, r: number, glow: string, disc?: string];
  ridges?: Ridge[];
  /** SVG elements behind and in front of the ridges. */
  under?: string;
  over?: string;
}

/** Returns a pseudorandom number generator. Equal seeds return equal numbers, so an image always looks the same. */
function randomNumbers(seed: number): () => number {
  let state = seed;
  return () => {
    state = Math.imul(state ^ (state >>> 15), 2246822519) ^ Math.imul(state ^ (state >>> 13), 3266489917);
    return (state >>> 0) / 2 ** 32;
  };
}

const STEP = 13;

function outline(w: number, h: number, [line, swing, seed, , , roughness = 0.5]: Ridge): string {
  const next = randomNumbers(seed);
  const waves = Array.from({ length: 6 }, (_, i) => ({
    pace: (0.7 + next() * 0.6) * (i + 1) ** 1.15 * 1.5,
    shift: next() * 6.3,
    weight: roughness ** i,
  }));
  const weights = waves.reduce((sum, { weight }) => sum + weight, 0);
  const at = (x: number): string => {
    const lift = waves.reduce(
      (sum, { pace, shift, weight }) => sum + weight * Math.sin(((pace * x) / 390) * 3.1 + shift),
      0,
    );
    return (line - (swing * lift) / weights).toFixed(1);
  };
  let path = `M-${STEP} ${h}V${at(-STEP)}`;
  for (let x = 0; x <= w + STEP; x += STEP) {
    path += `Q${x} ${at(x)} ${x + STEP / 2} ${((+at(x) + +at(x + STEP)) / 2).toFixed(1)}`;
  }
  return `${path}V${h}Z`;
}

const gradient = (id: string, colors: string[], line: string): string => {
  const stops = colors.map(
    (color, i) => `<stop offset="${+(i / (colors.length - 1)).toFixed(2)}" stop-color="${color}"/>`,
  );
  return `<linearGradient id="${id}" ${line}>${stops.join("")}</linearGradient>`;
};

const glow = (id: string, color: string): string =>
  `<radialGradient id="${id}"><stop stop-color="${color}" stop-opacity=".8"/><stop offset=".4" stop-color="${color}" stop-opacity=".3"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>`;

/** Draws a landscape that fills its container and is cropped where the proportions differ. */
export function landscape(
  id: string,
  { sky, sun, ridges = [], under = "", over = "" }: Landscape,
  w = 390,
  h = 844,
): string {
  const mists = ridges.map(([line, swing, , color, mist], i) =>
    gradient(
      `${id}r${i}`,
      [color, mist],
      `x1="0" y1="${line - swing}" x2="0" y2="${line + swing + 120}" gradientUnits="userSpaceOnUse"`,
    ),
  );
  const [x, y, r = 0, light = "", color = "none"] = sun ?? [];
  const defs =
    gradient(`${id}s`, sky, 'x1="0" y1="0" x2="0" y2="1"') + (sun ? glow(`${id}u`, light) : "") + mists.join("");
  const disc = `<circle cx="${x}" cy="${y}" r="${r * 6}" fill="url(#${id}u)"/><circle cx="${x}" cy="${y}" r="${r}" fill="${color}"/>`;
  const hills = ridges.map((ridge, i) => `<path d="${outline(w, h, ridge)}" fill="url(#${id}r${i})"/>`);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}" preserveAspectRatio="xMidYMid slice"><defs>${defs}</defs><rect width="${w}" height="${h}" fill="url(#${id}s)"/>${sun ? disc : ""}${under}${hills.join("")}${over}</svg>`;
}
