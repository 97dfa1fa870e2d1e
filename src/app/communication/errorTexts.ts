import { appText } from "../translation/appText";

/** The text for a gateway's error code. */
export function getErrorMessageGateWay(_code: unknown): string {
  return appText("失败，请重试");
}
