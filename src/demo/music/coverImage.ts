/** Colors of the upper and lower sky, the sun, and the far and near hills. */
const HOURS = [
  ["#cfe4ec", "#faebdc", "#fff6e6", "#b5d1d9", "#7fb0be"],
  ["#f6d9c4", "#f7efe2", "#fffaf0", "#d9a58c", "#a8705f"],
  ["#1d4654", "#86aab0", "#f3efe0", "#3b7080", "#1f4a58"],
  ["#d8e6cf", "#f7f3dd", "#fffbe8", "#a9c69a", "#6f9a72"],
  ["#3a3f66", "#c99aa8", "#ffe9d2", "#6b5f86", "#403c62"],
  ["#bcd9ee", "#eef6f8", "#ffffff", "#8fb4cf", "#547f9f"],
];

/** Returns the Base64 address of a cover image, as hosts send it: a landscape that depends only on the number. */
export function coverImage(number: number): string {
  const [top, low, sun, far, near] = HOURS[((number >> 1) + 3 * (number % 2)) % HOURS.length];
  const [x, y, swing] = [16 + ((number * 13) % 48), 20 + ((number * 7) % 18), (number * 11) % 16];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><linearGradient id="s" x2="0" y2="1"><stop stop-color="${top}"/><stop offset=".8" stop-color="${low}"/></linearGradient><path fill="url(#s)" d="M0 0h80v80H0z"/><circle cx="${x}" cy="${y}" r="7" fill="${sun}"/><path fill="${far}" d="M0 ${48 + swing}Q20 ${34 + swing} 42 50T80 ${58 - swing}V80H0z"/><path fill="${near}" d="M0 ${70 - swing}Q26 ${74 - swing} 46 62T80 ${56 + swing}V80H0z"/></svg>`;
  const address = encodeURIComponent(svg).replace(/[()]/g, (mark) => (mark === "(" ? "%28" : "%29"));
  return Buffer.from(`data:image/svg+xml,${address}`).toString("base64");
}
