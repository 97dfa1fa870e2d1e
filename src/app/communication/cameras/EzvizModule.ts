import { session } from "#app/model/session";
import { callVendor } from "./callVendor";
import { type DoneCallback, outcome, type ResultCallback, switchReplyHandler, type VendorCall } from "./vendorReplies";

const PAIRING_WAIT = 120_000;

export const askEzviz: VendorCall = (operation, given, done, timeout) =>
  callVendor("ezviz", operation, { appKey: session.ezviz.appKey, ...given }, session.ezviz.token, done, timeout);

export function setEzvizSDKApiInfo(appKey: string, token: string): void {
  session.ezviz = { appKey, token };
}

/**
 * `ok`: it isn't in any network yet. The message "可以直接添加" tells that it is online and can be added,
 * "已经被当前账号绑定" that this user has it already; any other is to be shown.
 */
export const checkDeviceBindOrNot = (deviceId: string, model: string, done: DoneCallback): void =>
  askEzviz("checkDeviceBindOrNot", { deviceId, model }, outcome(done));

/** `code`: the camera's verification code. */
export const cameraOnWireless = (
  ssid: string,
  password: string,
  deviceId: string,
  code: string,
  model: string,
  done: DoneCallback,
): void => askEzviz("cameraOnWireless", { ssid, password, deviceId, code, model }, outcome(done), PAIRING_WAIT);

/** Whether it watches for movement. */
export const getActionTestState = (deviceId: string, done: ResultCallback<boolean>): void =>
  askEzviz("getActionTestState", { deviceId }, switchReplyHandler(done));

/** Switches watching for movement over, and tells how it stands now. */
export const controlDeviceAlarmStatus = (deviceId: string, done: ResultCallback<boolean>): void =>
  askEzviz("controlDeviceAlarmStatus", { deviceId }, switchReplyHandler(done));

/** `ok`: it has begun. */
export const formatStorage = (deviceId: string, done: DoneCallback): void =>
  askEzviz("formatStorage", { deviceId }, outcome(done));

/** Has it send its picture as everybody can read it. */
export const closeImageEncry = (deviceId: string, code: string, done: DoneCallback): void =>
  askEzviz("closeImageEncry", { deviceId, code }, outcome(done));
