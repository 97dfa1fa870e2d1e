import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import wasmUrl from "zxing-wasm/reader/zxing_reader.wasm?url";
import { debug } from "#app/base/debug";

/**
 * By default, the package would load this file from the internet. It caches a failed load until it is prepared again.
 */
const prepare = () => prepareZXingModule({ overrides: { locateFile: () => wasmUrl }, equalityFn: () => false });
prepare();

/**
 * Reads the QR code in an image. Calls `ok` with `undefined` if there is none, `fail` if the reader can't be loaded.
 */
export function readQrCode(picture: ImageData, ok: (text: string | undefined) => void, fail: () => void): void {
  // "Plain" keeps the control characters that separate the fields of some codes.
  readBarcodes(picture, { formats: ["QRCode"], maxNumberOfSymbols: 1, textMode: "Plain" }).then(
    ([code]) => ok(code?.text),
    (error) => {
      debug("code reader:", String(error));
      prepare();
      fail();
    },
  );
}
