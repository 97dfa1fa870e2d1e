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

/** A period in which a camera watches for movement. */
export interface AlarmRule {
  /** Left out, the camera takes it as on, and says so when it is read. */
  enable?: boolean;
  /** "HH:MM:SS"; of a rule that holds once, with its date before it. */
  beginTime: string;
  endTime: string;
  /** Days by their English names, joined by commas, or "once". */
  period: string;
  /** When it was last edited (ms). */
  timestamp?: number;
}

/** A Wi-Fi that a camera hears. */
export interface AroundWifi {
  ssid: string;
  bssid: string;
  /** "OPEN": without a password. */
  auth: string;
  /** 0: not the one that it uses. */
  linkStatus: number;
}

const PAIRING_WAIT = 120_000;

export const askLeChange: VendorCall = (operation, given, done, timeout) =>
  callVendor("lechange", operation, { ...session.lechange.server, ...given }, session.lechange.token, done, timeout);

/** Without a host the maker's usual server is meant. */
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

/** `result`: 0 ready, 1 wants a first password, 2 wants its password, else it failed; without `ok` the message says why. */
export const checkoutCameraIsInit = (deviceId: string, timeLimit: number, done: ResultCallback<number>): void =>
  askLeChange(
    "checkoutCameraIsInit",
    { deviceId, timeLimit },
    ({ ok, result, message }) => done(ok, Number(result), message),
    timeLimit,
  );

export const checkCameraPassword = (deviceId: string, password: string, done: DoneCallback): void =>
  askLeChange("checkCameraPassword", { deviceId, password }, outcome(done));

export const initDevice = (deviceId: string, password: string, done: DoneCallback): void =>
  askLeChange("initDevice", { deviceId, password }, outcome(done));

export const checkDeviceOnline = (deviceId: string, done: DoneCallback): void =>
  askLeChange("checkDeviceOnline", { deviceId }, outcome(done));

/** `ok`: it may be bound. */
export const checkDeviceBindOrNot = (deviceId: string, done: DoneCallback): void =>
  askLeChange("checkDeviceBindOrNot", { deviceId }, outcome(done));

/** `secure`: the camera's safety code. */
export const cameraOnWireless = (
  deviceId: string,
  wifi: { ssid: string; password: string; bssid?: string; secure: string },
  done: DoneCallback,
): void => askLeChange("cameraOnWireless", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);

/** The last step, also after Wi-Fi. */
export const cameraOnWired = (deviceId: string, done: DoneCallback): void =>
  askLeChange("cameraOnWired", { deviceId }, outcome(done), PAIRING_WAIT);

export const upgradeLechangeDevice = (deviceId: string, done: DoneCallback): void =>
  askLeChange("upgradeLechangeDevice", { deviceId }, outcome(done));

export const getBreathingLightStatus = (deviceId: string, done: ResultCallback<boolean>): void =>
  askLeChange("getBreathingLightStatus", { deviceId }, switchReplyHandler(done));

export const controlBreathingLightStatus = (deviceId: string, on: boolean, done: DoneCallback): void =>
  askLeChange("controlBreathingLightStatus", { deviceId, on }, outcome(done));

export const getFrameReverseStatus = (deviceId: string, channel: string, done: ResultCallback<boolean>): void =>
  askLeChange("getFrameReverseStatus", { deviceId, channel }, switchReplyHandler(done));

/** `on`: upside down. */
export const controlFrameReverseStatus = (deviceId: string, on: boolean, channel: string, done: DoneCallback): void =>
  askLeChange("controlFrameReverseStatus", { deviceId, on, channel }, outcome(done));

/** The plan by which it watches for movement. The first rule's `enable` is the switch. */
export const getDeviceAlarmStatus = (deviceId: string, channel: string, done: ResultCallback<AlarmRule[]>): void =>
  askLeChange("getDeviceAlarmStatus", { deviceId, channel }, ({ ok, rules, message }) =>
    done(ok, completeEntries<AlarmRule>(rules, "beginTime", "endTime", "period"), message),
  );

export const controlDeviceAlarmStatus = (
  deviceId: string,
  enable: boolean,
  channel: string,
  done: DoneCallback,
): void => askLeChange("controlDeviceAlarmStatus", { deviceId, enable, channel }, outcome(done));

export const modifyDeviceAlarmPlan = (
  deviceId: string,
  channel: string,
  rules: AlarmRule[],
  done: DoneCallback,
): void => askLeChange("modifyDeviceAlarmPlan", { deviceId, channel, rules }, outcome(done));

export const getDeviceAroundWifi = (deviceId: string, done: ResultCallback<AroundWifi[]>): void =>
  askLeChange("getDeviceAroundWifi", { deviceId }, ({ ok, list, message }) =>
    done(ok, completeEntries<AroundWifi>(list, "ssid", "bssid"), message),
  );

export const controlDeviceWifi = (
  deviceId: string,
  wifi: { ssid: string; bssid: string; password: string },
  done: DoneCallback,
): void => askLeChange("controlDeviceWifi", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);
