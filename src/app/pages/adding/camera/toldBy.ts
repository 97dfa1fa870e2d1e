import type { Done } from "#app/communication/cameras/answers";
import type { Answered, Fail } from "#app/communication/rest/Fetch";
import { appText } from "#app/translation/appText";

/** Takes a maker's answer for a request of a page. */
export const toldBy =
  (ok: Answered, fail: Fail): Done =>
  (isOk, message) =>
    isOk ? ok() : fail(appText(message));
