import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import wasmUrl from "zxing-wasm/reader/zxing_reader.wasm?url";
import { debug } from "#app/base/debug";

/** Its own address for the file lies on the net. A load that failed is kept unless the package is prepared anew. */
const prepare = () => prepareZXingModule({ overrides: { locateFile: () => wasmUrl }, equalityFn: () => false });
prepare();

/** Reads the QR code in a picture; without one `ok` gets nothing. `fail`: the reader itself didn't come. */
export function readQrCode(picture: ImageData, ok: (text: string | undefined) => void, fail: () => void): void {
  // Plain: control characters part the fields of some codes.
  readBarcodes(picture, { formats: ["QRCode"], maxNumberOfSymbols: 1, textMode: "Plain" }).then(
    ([code]) => ok(code?.text),
    (error) => {
      debug("code reader:", String(error));
      prepare();
      fail();
    },
  );
}
