import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { hostSettings } from "#app/platform/hostSettings";
import { appText } from "#app/translation/appText";
import type { CameraVendor } from "../../../settings";
import type { Ok } from "../rest/Fetch";
import { postToVendor } from "./postToVendor";

/** Reasons for rejections without a message. */
const DEFAULT_REASONS = new Map([["checkCameraPassword", "密码错误"]]);

export const isVendorConfigured = (vendor: CameraVendor): boolean => Boolean(hostSettings.cameraMakers?.[vendor]);

/** Receives a text to show, and the vendor's message from which it was translated. */
type VendorFail = (text: string, message?: unknown) => void;

/** Calls an operation of one vendor. `timeout` (ms) is for operations that take longer than the default of 30 s. */
export type VendorCall = (operation: string, given: Fields, ok: Ok<Fields>, fail: VendorFail, timeout?: number) => void;

/** Calls a vendor's API. The token identifies the user. Also fails if the vendor isn't configured or doesn't reply. */
export function callVendor(
  vendor: CameraVendor,
  token: string,
  operation: string,
  given: Fields,
  ok: Ok<Fields>,
  fail: VendorFail,
  timeout?: number,
): void {
  postToVendor(
    vendor,
    operation,
    { headers: { "content-type": "application/json", token }, body: JSON.stringify(given), timeout },
    (reply) => {
      const { message } = reply;
      if (reply["ok"] === true) ok(reply);
      else fail(appText(message || (DEFAULT_REASONS.get(operation) ?? "失败，请重试")), message);
    },
    fail,
  );
}

/** Returns an `ok` for replies about a switch. It passes on whether the switch is on. */
export const withSwitchState =
  (ok: Ok<boolean>): Ok<Fields> =>
  ({ on }) =>
    ok(on === true);

/** Returns the entries of a list that have all these fields, as non-empty strings. */
export const completeEntries = <T>(list: unknown, ...texts: (keyof T & string)[]): T[] =>
  recordsIn(list).filter((entry) => texts.every((name) => entry[name] && typeof entry[name] === "string")) as T[];
