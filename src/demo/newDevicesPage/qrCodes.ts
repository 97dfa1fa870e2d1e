import { readFileSync } from "node:fs";
import { createRequire } from "node:module";
import { prepareZXingModule, writeBarcode } from "zxing-wasm/writer";

let isReady = false;

async function draw(code: string) {
  if (!isReady) {
    // Otherwise the library would download this file.
    const path = createRequire(import.meta.url).resolve("zxing-wasm/writer/zxing_writer.wasm");
    prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(path)).buffer } });
    isReady = true;
  }
  return writeBarcode(code, { format: "QRCode", scale: 10 });
}

/** Returns a QR code as an SVG element for a page. It can have any size. */
export async function qrCodeSvg(code: string): Promise<string> {
  const { svg } = await draw(code);
  const [, width, height] = /width="(\d+)" height="(\d+)"/.exec(svg)!;
  const [path] = /<path [^>]*>/.exec(svg)!;
  return `<svg viewBox="0 0 ${width} ${height}" aria-hidden="true">${path}</svg>`;
}

/** Returns a QR code as an image file for a phone's album. */
export async function qrCodePhoto(code: string): Promise<Uint8Array> {
  const { image } = await draw(code);
  return new Uint8Array(await image!.arrayBuffer());
}
