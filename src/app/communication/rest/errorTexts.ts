import { hasValue } from "#app/base/hasValue";
import type { Id } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { CLOUD_ERRORS, GATEWAY_ERRORS, LECHANGE_ERRORS } from "./errorTables";

const unknownError = (code: unknown): string =>
  hasValue(code) ? appText("发生错误") + appText("（") + code + appText("）") : appText("发生错误");

function textFrom(table: ReadonlyMap<string, string>, code: unknown): string {
  const text = table.get(String(Number(code)));
  return text === undefined ? unknownError(code) : appText(text);
}

/** Returns the text for a result code of the cloud. */
export const getErrorMessage = (code?: Id | null): string =>
  code === undefined || code === null ? unknownError(code) : textFrom(CLOUD_ERRORS, code);

/** Returns the text for a gateway's error code. */
export const getErrorMessageGateWay = (code?: unknown): string => textFrom(GATEWAY_ERRORS, code);

export const isLechangeErrorCode = (code: string): boolean => LECHANGE_ERRORS.has(code);

/** Returns the text for a result code of the camera cloud. */
export const getLechangeErrorMessage = (code: string): string => appText(LECHANGE_ERRORS.get(code) ?? code);
