import type { DoneCallback } from "#app/communication/cameras/vendorReplies";
import type { Fail, SuccessCallback } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";

/** Takes a maker's answer for a request of a page. */
export const toDoneCallback =
  (ok: SuccessCallback, fail: Fail): DoneCallback =>
  (isOk, message) =>
    isOk ? ok() : fail(appText(message));
