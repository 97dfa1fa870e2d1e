import type { Fields } from "#app/base/records";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import type { CameraVendor } from "../../../settings";
import { postToVendor } from "./postToVendor";

/** A reply of a camera's vendor. If not `ok`, `message` is the reason. */
export interface VendorReply extends Fields {
  ok: boolean;
  message: string;
}

/** Reasons for rejections without a message. */
const DEFAULT_REASONS = new Map([["checkCameraPassword", "密码错误"]]);

export const isVendorConfigured = (vendor: CameraVendor): boolean => Boolean(hostSettings.cameraMakers?.[vendor]);

/**
 * Calls a vendor's API. Always calls `done` once, also if the vendor isn't configured or doesn't reply. The token
 * identifies the user. `timeout` (ms) is for operations that take longer than the default of 30 s.
 */
export function callVendor(
  vendor: CameraVendor,
  operation: string,
  given: Fields,
  token: string,
  done: (reply: VendorReply) => void,
  timeout?: number,
): void {
  postToVendor(
    vendor,
    operation,
    { headers: { "content-type": "application/json", token }, body: JSON.stringify(given), timeout },
    (reply) => {
      const ok = reply["ok"] === true;
      const message = String(reply["message"] ?? "");
      done({ ...reply, ok, message: message || (ok ? "" : appText(DEFAULT_REASONS.get(operation) ?? "失败，请重试")) });
    },
    (message) => done({ ok: false, message }),
  );
}
