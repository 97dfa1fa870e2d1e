import { session } from "#app/model/session";
import type { Fail, Ok, SuccessCallback } from "../rest/Fetch";
import { callVendor, completeEntries, type VendorCall, withSwitchState } from "./callVendor";

/** A period in which a camera detects motion. */
export interface AlarmRule {
  /** If omitted, the camera treats the rule as enabled, and returns true later. */
  enable?: boolean;
  /** "HH:MM:SS", for a rule with the period "once" after its date. */
  beginTime: string;
  endTime: string;
  /** English names of the days, separated by commas, or "once". */
  period: string;
  /** Time of the last change (ms). */
  timestamp?: number;
}

/** A Wi-Fi network that a camera has found. */
export interface AroundWifi {
  ssid: string;
  bssid: string;
  /** "OPEN" if the network has no password. */
  auth: string;
  /** 0 if the camera isn't connected to this network. */
  linkStatus: number;
}

const PAIRING_WAIT = 120_000;

export const callLeChange: VendorCall = (operation, given, ok, fail, timeout) =>
  callVendor(
    "lechange",
    session.lechange.token,
    operation,
    { ...session.lechange.server, ...given },
    ok,
    fail,
    timeout,
  );

/** Stores the token and server of the user's cameras. Without a host, the vendor's default server is used. */
export function setLCOpenSDKApiInfo(
  host: string | undefined,
  port: string,
  token: unknown,
  onOk: () => void,
  onFail: () => void,
): void {
  const isTaken = typeof token === "string" && token !== "";
  if (isTaken) session.lechange = { token, server: host ? { host, port } : {} };
  (isTaken ? onOk : onFail)();
}

/** Returns the camera's state: 0 ready, 1 needs a first password, 2 needs its password, otherwise failed. */
export const checkoutCameraIsInit = (deviceId: string, timeLimit: number, ok: Ok<number>, fail: Fail): void =>
  callLeChange("checkoutCameraIsInit", { deviceId, timeLimit }, ({ result }) => ok(Number(result)), fail, timeLimit);

export const checkCameraPassword = (deviceId: string, password: string, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("checkCameraPassword", { deviceId, password }, ok, fail);

export const initDevice = (deviceId: string, password: string, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("initDevice", { deviceId, password }, ok, fail);

export const checkDeviceOnline = (deviceId: string, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("checkDeviceOnline", { deviceId }, ok, fail);

/** `ok` means that the camera can be bound. */
export const checkDeviceBindOrNot = (deviceId: string, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("checkDeviceBindOrNot", { deviceId }, ok, fail);

/** Connects a camera to the Wi-Fi. `secure` is its safety code. */
export const cameraOnWireless = (
  deviceId: string,
  wifi: { ssid: string; password: string; bssid?: string; secure: string },
  ok: SuccessCallback,
  fail: Fail,
): void => callLeChange("cameraOnWireless", { deviceId, ...wifi, linkEnable: true }, ok, fail, PAIRING_WAIT);

/**
 * Binds a camera to the user's account at the vendor, after it was connected by cable or `cameraOnWireless`. Doesn't add
 * it to the home.
 */
export const cameraOnWired = (deviceId: string, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("cameraOnWired", { deviceId }, ok, fail, PAIRING_WAIT);

/** Returns a message to show. */
export const upgradeLechangeDevice = (deviceId: string, ok: Ok<{ message?: unknown }>, fail: Fail): void =>
  callLeChange("upgradeLechangeDevice", { deviceId }, ok, fail);

export const getBreathingLightStatus = (deviceId: string, ok: Ok<boolean>, fail: Fail): void =>
  callLeChange("getBreathingLightStatus", { deviceId }, withSwitchState(ok), fail);

export const controlBreathingLightStatus = (deviceId: string, on: boolean, ok: SuccessCallback, fail: Fail): void =>
  callLeChange("controlBreathingLightStatus", { deviceId, on }, ok, fail);

export const getFrameReverseStatus = (deviceId: string, channel: string, ok: Ok<boolean>, fail: Fail): void =>
  callLeChange("getFrameReverseStatus", { deviceId, channel }, withSwitchState(ok), fail);

/** `on` turns the video upside down. */
export const controlFrameReverseStatus = (
  deviceId: string,
  on: boolean,
  channel: string,
  ok: SuccessCallback,
  fail: Fail,
): void => callLeChange("controlFrameReverseStatus", { deviceId, on, channel }, ok, fail);

/** Returns the schedule of motion detection. `enable` of the first rule is the main switch. */
export const getDeviceAlarmStatus = (deviceId: string, channel: string, ok: Ok<AlarmRule[]>, fail: Fail): void =>
  callLeChange(
    "getDeviceAlarmStatus",
    { deviceId, channel },
    ({ rules }) => ok(completeEntries(rules, "beginTime", "endTime", "period")),
    fail,
  );

export const controlDeviceAlarmStatus = (
  deviceId: string,
  enable: boolean,
  channel: string,
  ok: SuccessCallback,
  fail: Fail,
): void => callLeChange("controlDeviceAlarmStatus", { deviceId, enable, channel }, ok, fail);

export const modifyDeviceAlarmPlan = (
  deviceId: string,
  channel: string,
  rules: AlarmRule[],
  ok: SuccessCallback,
  fail: Fail,
): void => callLeChange("modifyDeviceAlarmPlan", { deviceId, channel, rules }, ok, fail);

export const getDeviceAroundWifi = (deviceId: string, ok: Ok<AroundWifi[]>, fail: Fail): void =>
  callLeChange("getDeviceAroundWifi", { deviceId }, ({ list }) => ok(completeEntries(list, "ssid", "bssid")), fail);

export const controlDeviceWifi = (
  deviceId: string,
  wifi: { ssid: string; bssid: string; password: string },
  ok: SuccessCallback,
  fail: Fail,
): void => callLeChange("controlDeviceWifi", { deviceId, ...wifi, linkEnable: true }, ok, fail, PAIRING_WAIT);
