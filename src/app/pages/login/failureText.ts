import { getErrorMessage } from "../../communication/errorTexts";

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
