import { prepareZXingModule, writeBarcode } from "zxing-wasm/writer";
import wasmUrl from "zxing-wasm/writer/zxing_writer.wasm?url";

/** By default, the package would load this file from the internet. */
prepareZXingModule({ overrides: { locateFile: () => wasmUrl } });

/** Returns a QR code as the URL of an image. */
export async function drawQrCode(text: string): Promise<string> {
  const { svg } = await writeBarcode(text, { format: "QRCode" });
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
