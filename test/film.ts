import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll } from "vitest";
import { prepareZXingModule, writeBarcode } from "zxing-wasm/writer";
import { CAMERA_ARGUMENTS } from "./browser";

// Otherwise the library would download this file.
prepareZXingModule({
  overrides: {
    wasmBinary: new Uint8Array(readFileSync("node_modules/zxing-wasm/dist/writer/zxing_writer.wasm")).buffer,
  },
});

/** The size of a video from a phone that is held upright. */
const [WIDTH, HEIGHT] = [720, 1280];
/** Size of the code's squares (pixels). */
const SQUARE = 9;

/**
 * Creates a video with a QR code in front of the camera, and returns its path. The file is deleted after the tests of
 * the file that has called this.
 */
export async function createQrCodeFilm(code: string): Promise<string> {
  const { symbol } = await writeBarcode(code, { format: "QRCode" });
  const side = symbol.width * SQUARE;
  // The scanner's window is slightly above the middle.
  const [left, top] = [(WIDTH - side) >> 1, Math.round(HEIGHT * 0.46 - side / 2)];
  const light = Buffer.alloc(WIDTH * HEIGHT, 235);
  symbol.data.forEach((value, index) => {
    const [x, y] = [left + (index % symbol.width) * SQUARE, top + Math.floor(index / symbol.width) * SQUARE];
    if (value === 0)
      for (let row = y; row < y + SQUARE; row++) light.fill(16, row * WIDTH + x, row * WIDTH + x + SQUARE);
  });
  const frame = [Buffer.from("FRAME\n"), light, Buffer.alloc((WIDTH * HEIGHT) / 2, 128)];
  const folder = mkdtempSync(join(tmpdir(), "film-"));
  afterAll(() => rmSync(folder, { recursive: true }));
  const file = join(folder, "code.y4m");
  writeFileSync(file, Buffer.concat([Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1\n`), ...frame, ...frame]));
  return file;
}

/** Arguments that start the browser with this video as its camera, and allow its use. */
export const filmArguments = (file: string): string[] => [
  ...CAMERA_ARGUMENTS,
  `--use-file-for-fake-video-capture=${file}`,
];
