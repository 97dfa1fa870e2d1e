import { session } from "#app/model/session";
import type { Fail, Ok, SuccessCallback } from "../rest/Fetch";
import { callVendor, type VendorCall, withSwitchState } from "./callVendor";

const PAIRING_WAIT = 120_000;

export const callEzviz: VendorCall = (operation, given, ok, fail, timeout) =>
  callVendor("ezviz", session.ezviz.token, operation, { appKey: session.ezviz.appKey, ...given }, ok, fail, timeout);

export function setEzvizSDKApiInfo(appKey: string, token: string): void {
  session.ezviz = { appKey, token };
}

/** State of a camera before it is added. A new one has no network yet, and belongs to no account. */
interface BindState {
  isOnline?: boolean;
  isBound?: boolean;
}

/** The vendor's messages about cameras that don't need to be connected to a network. */
const BIND_STATES = new Map<unknown, BindState>([
  ["可以直接添加", { isOnline: true }],
  ["已经被当前账号绑定", { isBound: true }],
]);

export const checkDeviceBindOrNot = (deviceId: string, model: string, ok: Ok<BindState>, fail: Fail): void =>
  callEzviz(
    "checkDeviceBindOrNot",
    { deviceId, model },
    () => ok({}),
    (text, message) => {
      const state = BIND_STATES.get(message);
      if (state) ok(state);
      else fail(text);
    },
  );

/** Connects a camera to the Wi-Fi. `code` is its verification code. */
export const cameraOnWireless = (
  ssid: string,
  password: string,
  deviceId: string,
  code: string,
  model: string,
  ok: SuccessCallback,
  fail: Fail,
): void => callEzviz("cameraOnWireless", { ssid, password, deviceId, code, model }, ok, fail, PAIRING_WAIT);

/** Returns whether motion detection is on. */
export const getActionTestState = (deviceId: string, ok: Ok<boolean>, fail: Fail): void =>
  callEzviz("getActionTestState", { deviceId }, withSwitchState(ok), fail);

/** Toggles motion detection, and returns the new state. */
export const controlDeviceAlarmStatus = (deviceId: string, ok: Ok<boolean>, fail: Fail): void =>
  callEzviz("controlDeviceAlarmStatus", { deviceId }, withSwitchState(ok), fail);

/** `ok` means that the formatting has started. */
export const formatStorage = (deviceId: string, ok: SuccessCallback, fail: Fail): void =>
  callEzviz("formatStorage", { deviceId }, ok, fail);

/** Turns off the encryption of the camera's video. */
export const closeImageEncry = (deviceId: string, code: string, ok: SuccessCallback, fail: Fail): void =>
  callEzviz("closeImageEncry", { deviceId, code }, ok, fail);
