import { isRecord, parseJson, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import type { HttpReply } from "#app/platform/http";
import { appText } from "#app/translation/appText";
import { getErrorMessage, getErrorMessageGateWay, getLechangeErrorMessage, isLechangeErrorCode } from "./errorTexts";

/** The received record, or an error text to show, with its result code. */
export type Result = { record: Fields } | { text: string; code?: string };

/** Result codes for which login pages show a dialog, not only a text. */
const MARKERS = new Map(Object.entries({ 2544: "versionERROR", 2545: "versionERROR", 2534: "2534", 2535: "2535" }));

const textOf = (code: string): string =>
  MARKERS.get(code) ?? (isLechangeErrorCode(code) ? getLechangeErrorMessage(code) : getErrorMessage(code));

/** Interprets a reply of the cloud. Only requests with `list` accept a list, and they accept nothing else. */
export function readReply(reply: HttpReply, list = false): Result {
  const gatewayError = reply.header("errorCode");
  if (gatewayError && gatewayError !== "0") return { text: getErrorMessageGateWay(gatewayError) };
  const code = reply.header("resultcode");
  if (code && code !== "0" && code !== "success") return { text: textOf(code), code };
  if (code) {
    if (reply.body === "" || reply.body === "null") return { record: list ? [] : {} };
    const value = parseJson(reply.body);
    if (list && Array.isArray(value)) return { record: recordsIn(value) };
    if (!list && isRecord(value)) return { record: value };
  }
  return { text: appText("失败，请重试") };
}
