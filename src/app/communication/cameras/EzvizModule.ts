import { session } from "#app/model/session";
import { callVendor } from "./callVendor";
import { type DoneCallback, outcome, type ResultCallback, switchReplyHandler, type VendorCall } from "./vendorReplies";

const PAIRING_WAIT = 120_000;

export const callEzviz: VendorCall = (operation, given, done, timeout) =>
  callVendor("ezviz", operation, { appKey: session.ezviz.appKey, ...given }, session.ezviz.token, done, timeout);

export function setEzvizSDKApiInfo(appKey: string, token: string): void {
  session.ezviz = { appKey, token };
}

/**
 * `ok` means that the camera isn't in a network yet. Otherwise the message "可以直接添加" means that it's online and can be
 * added, "已经被当前账号绑定" that this user has added it already. Any other message must be shown.
 */
export const checkDeviceBindOrNot = (deviceId: string, model: string, done: DoneCallback): void =>
  callEzviz("checkDeviceBindOrNot", { deviceId, model }, outcome(done));

/** Connects a camera to the Wi-Fi. `code` is its verification code. */
export const cameraOnWireless = (
  ssid: string,
  password: string,
  deviceId: string,
  code: string,
  model: string,
  done: DoneCallback,
): void => callEzviz("cameraOnWireless", { ssid, password, deviceId, code, model }, outcome(done), PAIRING_WAIT);

/** Returns whether motion detection is on. */
export const getActionTestState = (deviceId: string, done: ResultCallback<boolean>): void =>
  callEzviz("getActionTestState", { deviceId }, switchReplyHandler(done));

/** Toggles motion detection, and returns the new state. */
export const controlDeviceAlarmStatus = (deviceId: string, done: ResultCallback<boolean>): void =>
  callEzviz("controlDeviceAlarmStatus", { deviceId }, switchReplyHandler(done));

/** `ok` means that the formatting has started. */
export const formatStorage = (deviceId: string, done: DoneCallback): void =>
  callEzviz("formatStorage", { deviceId }, outcome(done));

/** Turns off the encryption of the camera's video. */
export const closeImageEncry = (deviceId: string, code: string, done: DoneCallback): void =>
  callEzviz("closeImageEncry", { deviceId, code }, outcome(done));
