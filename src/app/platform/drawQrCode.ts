import { prepareZXingModule, writeBarcode } from "zxing-wasm/writer";
import wasmUrl from "zxing-wasm/writer/zxing_writer.wasm?url";

/** Its own address for the file lies on the net. */
prepareZXingModule({ overrides: { locateFile: () => wasmUrl } });

/** A QR code as the address of a picture. */
export async function drawQrCode(text: string): Promise<string> {
  const { svg } = await writeBarcode(text, { format: "QRCode" });
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
