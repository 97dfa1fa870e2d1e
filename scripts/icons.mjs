/* Draws the app's icons for a phone's home screen. Run it after a change: `node scripts/icons.mjs`. */
import { writeFileSync } from "node:fs";
import { crc32, deflateSync } from "node:zlib";

/** Corners as x, y pairs, on the same 24 x 24 grid as the other icons. */
const HOUSE = [10, 20, 10, 14, 14, 14, 14, 20, 19, 20, 19, 12, 22, 12, 12, 3, 2, 12, 5, 12, 5, 20];
const DOOR = [10, 20, 10, 14, 14, 14, 14, 20];
const [SKY, GROUND, WALL, LIGHT] = ["8cc6d4", "478b9d", "ffffff", "ffd08a"].map((hex) => [...Buffer.from(hex, "hex")]);
/** Size of the house relative to the icon: inside the circle that all phones show of a maskable icon. */
const HOUSE_SIZE = 0.56;
/** Corner radius of icons that aren't masked, relative to their size. */
const CORNER_RADIUS = 0.2;
/** Samples per pixel in each direction, for smooth edges. */
const SAMPLES = 4;

function isInside(corners, x, y) {
  let inside = false;
  for (let i = 0, j = corners.length - 2; i < corners.length; j = i, i += 2) {
    const [x1, y1, x2, y2] = [corners[i], corners[i + 1], corners[j], corners[j + 1]];
    if (y1 > y !== y2 > y && x < x1 + ((y - y1) * (x2 - x1)) / (y2 - y1)) inside = !inside;
  }
  return inside;
}

/** Returns the color at a position (0 to 1), `undefined` outside the rounded square. */
function colorAt(x, y, corner) {
  const [dx, dy] = [x, y].map((at) => Math.max(Math.abs(at - 0.5) - 0.5 + corner, 0));
  if (Math.hypot(dx, dy) > corner) return undefined;
  const [gx, gy] = [12 + ((x - 0.5) * 20) / HOUSE_SIZE, 11.5 + ((y - 0.5) * 20) / HOUSE_SIZE];
  if (isInside(HOUSE, gx, gy)) return WALL;
  if (isInside(DOOR, gx, gy)) return LIGHT;
  return SKY.map((from, part) => from + (GROUND[part] - from) * y);
}

function pixel(px, py, size, corner) {
  const sum = [0, 0, 0, 0];
  for (let sample = 0; sample < SAMPLES * SAMPLES; sample++) {
    const [x, y] = [px + ((sample % SAMPLES) + 0.5) / SAMPLES, py + (Math.floor(sample / SAMPLES) + 0.5) / SAMPLES];
    const color = colorAt(x / size, y / size, corner);
    if (color) for (const [part, value] of [...color, 1].entries()) sum[part] += value;
  }
  const covered = sum.pop();
  return [...sum.map((part) => Math.round(part / (covered || 1))), Math.round((covered * 255) / SAMPLES ** 2)];
}

function chunk(name, data) {
  const [size, sum, body] = [Buffer.alloc(4), Buffer.alloc(4), Buffer.concat([Buffer.from(name), data])];
  size.writeUInt32BE(data.length);
  sum.writeUInt32BE(crc32(body));
  return Buffer.concat([size, body, sum]);
}

function png(size, corner) {
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 6, 0, 0, 0]);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  const lines = Array.from({ length: size }, (_, y) => [
    0,
    ...Array.from({ length: size }, (_, x) => pixel(x, y, size, corner)).flat(),
  ]);
  const parts = [
    chunk("IHDR", header),
    chunk("IDAT", deflateSync(Buffer.from(lines.flat()), { level: 9 })),
    chunk("IEND", Buffer.alloc(0)),
  ];
  return Buffer.concat([Buffer.from("\x89PNG\r\n\x1a\n", "latin1"), ...parts]);
}

for (const size of [192, 512]) writeFileSync(`public/icon-${size}.png`, png(size, CORNER_RADIUS));
writeFileSync("public/icon-masked.png", png(512, 0));
