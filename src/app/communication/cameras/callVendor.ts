import type { Fields } from "#app/base/records";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import type { CameraVendor } from "../../../settings";
import { postToVendor } from "./postToVendor";

/** How a camera's maker answers: `ok`, else the `message` says why. */
export interface VendorReply extends Fields {
  ok: boolean;
  message: string;
}

/** What it means when a maker refuses without a word. */
const UNSAID = new Map([["checkCameraPassword", "密码错误"]]);

/** Whether there is anybody to call. */
export const isVendorConfigured = (maker: CameraVendor): boolean => Boolean(hostSettings.cameraMakers?.[maker]);

/**
 * Calls a camera's maker, who answers exactly once, also when nobody is there. The token says whose cameras these are.
 * `timeout`: for what takes longer than the usual 30 s (ms).
 */
export function callVendor(
  maker: CameraVendor,
  operation: string,
  given: Fields,
  token: string,
  done: (reply: VendorReply) => void,
  timeout?: number,
): void {
  postToVendor(
    maker,
    operation,
    { headers: { "content-type": "application/json", token }, body: JSON.stringify(given), timeout },
    (reply) => {
      const ok = reply["ok"] === true;
      const message = String(reply["message"] ?? "");
      done({ ...reply, ok, message: message || (ok ? "" : appText(UNSAID.get(operation) ?? "失败，请重试")) });
    },
    (message) => done({ ok: false, message }),
  );
}
