import type { DoneCallback } from "#app/communication/cameras/vendorReplies";
import type { Fail, SuccessCallback } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";

/** Converts the callbacks of a request to the one that functions for camera vendors take. */
export const toDoneCallback =
  (ok: SuccessCallback, fail: Fail): DoneCallback =>
  (isOk, message) =>
    isOk ? ok() : fail(appText(message));
