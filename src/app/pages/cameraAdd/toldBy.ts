import type { Done } from "../../communication/cameras/answers";
import type { Fail, Ok } from "../../communication/rest/Fetch";
import { appText } from "../../translation/appText";

/** A maker may refuse without a word. */
export const reasonOf = (message: string): string => appText(message || "失败，请重试");

/** Takes a maker's answer for a request of a page. */
export const toldBy =
  (ok: Ok, fail: Fail): Done =>
  (isOk, message) =>
    isOk ? ok({}) : fail(reasonOf(message));
