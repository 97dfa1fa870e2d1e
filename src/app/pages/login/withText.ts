import type { Fields } from "../../base/records";
import type { Fail, Ok } from "../../communication/Fetch";
import { failureText } from "./failureText";

/** A request with its body, which fails with a text in every case. */
export const withText =
  (request: (body: Fields, ok: Ok, fail: Fail) => void, body: Fields) =>
  (ok: () => void, fail: Fail): void =>
    request(body, ok, (failure) => fail(failureText(failure)));
