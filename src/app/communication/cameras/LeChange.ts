import { session } from "#app/model/session";
import { type Ask, type Done, isOn, outcome, type Told, wholeIn } from "./answers";
import { askMaker } from "./askMaker";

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

export const askLeChange: Ask = (operation, given, done, timeout) =>
  askMaker("lechange", operation, { ...session.lechange.server, ...given }, session.lechange.token, done, timeout);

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
export const checkoutCameraIsInit = (deviceId: string, timeLimit: number, done: Told<number>): void =>
  askLeChange(
    "checkoutCameraIsInit",
    { deviceId, timeLimit },
    ({ ok, result, message }) => done(ok, Number(result), message),
    timeLimit,
  );

export const checkCameraPassword = (deviceId: string, password: string, done: Done): void =>
  askLeChange("checkCameraPassword", { deviceId, password }, outcome(done));

export const initDevice = (deviceId: string, password: string, done: Done): void =>
  askLeChange("initDevice", { deviceId, password }, outcome(done));

export const checkDeviceOnline = (deviceId: string, done: Done): void =>
  askLeChange("checkDeviceOnline", { deviceId }, outcome(done));

/** `ok`: it may be bound. */
export const checkDeviceBindOrNot = (deviceId: string, done: Done): void =>
  askLeChange("checkDeviceBindOrNot", { deviceId }, outcome(done));

/** `secure`: the camera's safety code. */
export const cameraOnWireless = (
  deviceId: string,
  wifi: { ssid: string; password: string; bssid?: string; secure: string },
  done: Done,
): void => askLeChange("cameraOnWireless", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);

/** The last step, also after Wi-Fi. */
export const cameraOnWired = (deviceId: string, done: Done): void =>
  askLeChange("cameraOnWired", { deviceId }, outcome(done), PAIRING_WAIT);

export const upgradeLechangeDevice = (deviceId: string, done: Done): void =>
  askLeChange("upgradeLechangeDevice", { deviceId }, outcome(done));

export const getBreathingLightStatus = (deviceId: string, done: Told<boolean>): void =>
  askLeChange("getBreathingLightStatus", { deviceId }, isOn(done));

export const controlBreathingLightStatus = (deviceId: string, on: boolean, done: Done): void =>
  askLeChange("controlBreathingLightStatus", { deviceId, on }, outcome(done));

export const getFrameReverseStatus = (deviceId: string, channel: string, done: Told<boolean>): void =>
  askLeChange("getFrameReverseStatus", { deviceId, channel }, isOn(done));

/** `on`: upside down. */
export const controlFrameReverseStatus = (deviceId: string, on: boolean, channel: string, done: Done): void =>
  askLeChange("controlFrameReverseStatus", { deviceId, on, channel }, outcome(done));

/** The plan by which it watches for movement. The first rule's `enable` is the switch. */
export const getDeviceAlarmStatus = (deviceId: string, channel: string, done: Told<AlarmRule[]>): void =>
  askLeChange("getDeviceAlarmStatus", { deviceId, channel }, ({ ok, rules, message }) =>
    done(ok, wholeIn<AlarmRule>(rules, "beginTime", "endTime", "period"), message),
  );

export const controlDeviceAlarmStatus = (deviceId: string, enable: boolean, channel: string, done: Done): void =>
  askLeChange("controlDeviceAlarmStatus", { deviceId, enable, channel }, outcome(done));

export const modifyDeviceAlarmPlan = (deviceId: string, channel: string, rules: AlarmRule[], done: Done): void =>
  askLeChange("modifyDeviceAlarmPlan", { deviceId, channel, rules }, outcome(done));

export const getDeviceAroundWifi = (deviceId: string, done: Told<AroundWifi[]>): void =>
  askLeChange("getDeviceAroundWifi", { deviceId }, ({ ok, list, message }) =>
    done(ok, wholeIn<AroundWifi>(list, "ssid", "bssid"), message),
  );

export const controlDeviceWifi = (
  deviceId: string,
  wifi: { ssid: string; bssid: string; password: string },
  done: Done,
): void => askLeChange("controlDeviceWifi", { deviceId, ...wifi, linkEnable: true }, outcome(done), PAIRING_WAIT);
