import { session } from "#app/model/session";
import { callVendor } from "./callVendor";
import {
  completeEntries,
  type DoneCallback,
  outcome,
  type ResultCallback,
  switchReplyHandler,
  type VendorCall,
} from "./vendorReplies";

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

export const callLeChange: VendorCall = (operation, given, done, timeout) =>
  callVendor("lechange", operation, { ...session.lechange.server, ...given }, session.lechange.token, done, timeout);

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

/** `result`: 0 ready, 1 needs a first password, 2 needs its password, otherwise failed. */
export const checkoutCameraIsInit = (deviceId: string, timeLimit: number, done: ResultCallback<number>): void =>
  callLeChange(
    "checkoutCameraIsInit",
    { deviceId, timeLimit },
    ({ ok, result, message }) => done(ok, Number(result), message),
    timeLimit,
  );

export const checkCameraPassword = (deviceId: string, password: string, done: DoneCallback): void =>
  callLeChange("checkCameraPassword", { deviceId, password }, outcome(done));

export const initDevice = (deviceId: string, password: string, done: DoneCallback): void =>
  callLeChange("initDevice", { deviceId, password }, outcome(done));

export const checkDeviceOnline = (deviceId: string, done: DoneCallback): void =>
  callLeChange("checkDeviceOnline", { deviceId }, outcome(done));

/** `ok` means that the camera can be bound. */
export const checkDeviceBindOrNot = (deviceId: string, done: DoneCallback): void =>
  callLeChange("checkDeviceBindOrNot", { deviceId }, outcome(done));

/** Connects a camera to the Wi-Fi. `secure` is its safety code. */
export const cameraOnWireless = (
  deviceId: string,
  wifi: { ssid: string; password: string; bssid?: string; secure: string },
  done: DoneCallback,
): void => callLeChange("cameraOnWireless", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);

/** The last step of adding a camera, also after `cameraOnWireless`. */
export const cameraOnWired = (deviceId: string, done: DoneCallback): void =>
  callLeChange("cameraOnWired", { deviceId }, outcome(done), PAIRING_WAIT);

export const upgradeLechangeDevice = (deviceId: string, done: DoneCallback): void =>
  callLeChange("upgradeLechangeDevice", { deviceId }, outcome(done));

export const getBreathingLightStatus = (deviceId: string, done: ResultCallback<boolean>): void =>
  callLeChange("getBreathingLightStatus", { deviceId }, switchReplyHandler(done));

export const controlBreathingLightStatus = (deviceId: string, on: boolean, done: DoneCallback): void =>
  callLeChange("controlBreathingLightStatus", { deviceId, on }, outcome(done));

export const getFrameReverseStatus = (deviceId: string, channel: string, done: ResultCallback<boolean>): void =>
  callLeChange("getFrameReverseStatus", { deviceId, channel }, switchReplyHandler(done));

/** `on` turns the video upside down. */
export const controlFrameReverseStatus = (deviceId: string, on: boolean, channel: string, done: DoneCallback): void =>
  callLeChange("controlFrameReverseStatus", { deviceId, on, channel }, outcome(done));

/** Returns the schedule of motion detection. `enable` of the first rule is the main switch. */
export const getDeviceAlarmStatus = (deviceId: string, channel: string, done: ResultCallback<AlarmRule[]>): void =>
  callLeChange("getDeviceAlarmStatus", { deviceId, channel }, ({ ok, rules, message }) =>
    done(ok, completeEntries<AlarmRule>(rules, "beginTime", "endTime", "period"), message),
  );

export const controlDeviceAlarmStatus = (
  deviceId: string,
  enable: boolean,
  channel: string,
  done: DoneCallback,
): void => callLeChange("controlDeviceAlarmStatus", { deviceId, enable, channel }, outcome(done));

export const modifyDeviceAlarmPlan = (
  deviceId: string,
  channel: string,
  rules: AlarmRule[],
  done: DoneCallback,
): void => callLeChange("modifyDeviceAlarmPlan", { deviceId, channel, rules }, outcome(done));

export const getDeviceAroundWifi = (deviceId: string, done: ResultCallback<AroundWifi[]>): void =>
  callLeChange("getDeviceAroundWifi", { deviceId }, ({ ok, list, message }) =>
    done(ok, completeEntries<AroundWifi>(list, "ssid", "bssid"), message),
  );

export const controlDeviceWifi = (
  deviceId: string,
  wifi: { ssid: string; bssid: string; password: string },
  done: DoneCallback,
): void => callLeChange("controlDeviceWifi", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);
