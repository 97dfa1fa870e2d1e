import { prepareZXingModule, readBarcodes } from "zxing-wasm/reader";
import wasmUrl from "zxing-wasm/reader/zxing_reader.wasm?url";
import { debug } from "../base/debug";

// It would come from a server on the net.
prepareZXingModule({ overrides: { locateFile: () => wasmUrl } });

/** Reads the QR code in a picture; without one `ok` gets nothing. `fail`: the reader itself didn't come. */
export function readQrCode(picture: ImageData, ok: (text: string | undefined) => void, fail: () => void): void {
  // Plain: control characters part the fields of some codes.
  readBarcodes(picture, { formats: ["QRCode"], maxNumberOfSymbols: 1, textMode: "Plain" }).then(
    ([code]) => ok(code?.text),
    (error) => {
      debug("code reader:", String(error));
      fail();
    },
  );
}
