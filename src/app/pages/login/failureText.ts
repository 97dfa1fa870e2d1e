import type { Fields } from "../../base/records";
import { getErrorMessage } from "../../communication/errorTexts";
import type { Fail, Ok } from "../../communication/Fetch";

/** The result codes behind the markers of a failed request, for where no dialog answers them. */
const CODES = new Map([
  ["versionERROR", 2544],
  ["2534", 2534],
  ["2535", 2535],
]);

export const failureText = (failure: string): string => {
  const code = CODES.get(failure);
  return code === undefined ? failure : getErrorMessage(code);
};

/** A request with its body, which fails with a text in every case. */
export const withText =
  (request: (body: Fields, ok: Ok, fail: Fail) => void, body: Fields) =>
  (ok: () => void, fail: Fail): void =>
    request(body, ok, (failure) => fail(failureText(failure)));
