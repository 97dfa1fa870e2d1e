import type { Done } from "../../communication/cameras/answers";
import type { Fail, Ok } from "../../communication/rest/Fetch";
import { appText } from "../../translation/appText";

/** Takes a maker's answer for a request of a page. */
export const toldBy =
  (ok: Ok, fail: Fail): Done =>
  (isOk, message) =>
    isOk ? ok({}) : fail(appText(message));
