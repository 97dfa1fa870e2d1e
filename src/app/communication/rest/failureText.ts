import { appText } from "#app/translation/appText";
import { getErrorMessage } from "./errorTexts";

/** The result codes of the markers with which requests fail, for pages without a dialog for them. */
const CODES = new Map([
  ["versionERROR", 2544],
  ["2534", 2534],
  ["2535", 2535],
]);

export const failureText = (failure: string): string => {
  const code = CODES.get(failure);
  return code === undefined ? failure : getErrorMessage(code);
};

/** The texts with which a request fails if the cloud sent no valid reply. */
const NO_REPLY_TEXTS = ["网络请求失败", "失败，请重试"];

export const isRejection = (failure: string): boolean => !NO_REPLY_TEXTS.some((text) => appText(text) === failure);
