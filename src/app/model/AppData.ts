import type {
  CommonUseEntry,
  DefenceRecord,
  DeviceRecord,
  Fields,
  HouseRecord,
  Id,
  MeterRecord,
  RoomRecord,
  SceneRecord,
  VdeviceRecord,
} from "#app/base/records";
import { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import { lastLogin } from "./lastLogin";
import { type CachedUser, saveUserInfo } from "./sqlCache";

/** The home of the logged-in user. Maps keep the order in which lists are shown; keys are texts, except in `commonDevMap`. */
class HomeModel {
  houseMap = new Map<string, HouseRecord>();
  roomMap = new Map<string, RoomRecord>();
  deviceMap = new Map<string, DeviceRecord>();
  vDeviceMap = new Map<string, VdeviceRecord>();
  gatewayMap = new Map<string, DeviceRecord>();
  intercomMap = new Map<string, DeviceRecord>();
  sceneMap = new Map<string, SceneRecord>();
  defenceMap = new Map<string, DefenceRecord>();
  /** Meters of type 0 under their `deviceKey`, all others under their `meterNo`. */
  meterMap = new Map<string, MeterRecord>();
  commonDevMap = new Map<Id, CommonUseEntry>();
  /** The keys of the gateways and indoor units last known, for as long as the home isn't there. */
  knownLinks: string[] = [];

  /** Keys that this phone chose as replacements. */
  readonly replaceList = new Set<string>();
  readonly wifiDeviceTopicList = Object.values(WiFiDeviceTopicKey);
  BackgroundMusicDevList?: Fields[];

  token?: string;
  refreshToken?: string;
  userId?: Id;
  brokerName?: string;
  brokerPassword?: string;
  domain?: string;
  cameraId?: string;
  cameraCode1?: string;
  cameraCode2?: string;
  flag?: number;
  /** The account's phone number. */
  wechat?: string;
  email?: string;
  userName?: string;
  loginAccount?: string;
  /** That of `loginAccount`, as long as this phone knows it; empty after a login by code. */
  password?: string;

  houseId?: Id;
  houseName?: string;
  location?: string;

  /** The broker connection's last report; absent before the first. */
  mqttConnected?: boolean;
}

export const AppData = new HomeModel();

/** The login as the phone's cache keeps it. */
export function userInfo(): CachedUser {
  const { brokerName, brokerPassword, domain, userId, wechat, email, userName, token, refreshToken } = AppData;
  return { brokerName, brokerPassword, domain, userId, wechat, email, userName, token, refreshToken };
}

/** What the home's reports come through. */
export function reportSourceKeys(): string[] {
  const keys = [...AppData.gatewayMap.keys(), ...AppData.intercomMap.keys()];
  return keys.length > 0 ? keys : AppData.knownLinks;
}

/** Writes down what the next start needs to reach this home at once. */
export function saveLastLogin(): void {
  const { loginAccount: account, houseId } = AppData;
  if (account && houseId !== undefined) lastLogin.save({ ...userInfo(), account, houseId, links: reportSourceKeys() });
}

/** Writes down what has changed in the login. */
export function saveLogin(fail?: (text: string) => void): void {
  saveUserInfo(userInfo(), undefined, fail);
  saveLastLogin();
}

type LoginField = keyof CachedUser | "cameraId" | "cameraCode1" | "cameraCode2" | "flag";
/** What a login brings; `id` is the user's. */
export interface LoginReply extends Partial<Pick<HomeModel, LoginField>> {
  id?: Id;
}

/** Takes over the login fields of a login reply or cached user; of a token refresh only the tokens and the id. */
export function DataHandle(reply: LoginReply, mode?: "refreshToken"): void {
  AppData.token = reply.token ?? AppData.token;
  AppData.refreshToken = reply.refreshToken || AppData.refreshToken;
  AppData.userId = reply.id ?? AppData.userId;
  if (mode === "refreshToken") {
    saveLogin();
    return;
  }
  // What this reply lacks belonged to the login before.
  AppData.brokerName = reply.brokerName;
  AppData.brokerPassword = reply.brokerPassword;
  AppData.domain = reply.domain;
  AppData.cameraId = reply.cameraId;
  AppData.cameraCode1 = reply.cameraCode1;
  AppData.cameraCode2 = reply.cameraCode2;
  AppData.flag = reply.flag;
  AppData.wechat = reply.wechat;
  AppData.email = reply.email;
  AppData.userName = reply.userName;
}

/** Empties what a load fills again. The favourites stay until their new order is there. */
export function cleanAppData(): void {
  AppData.defenceMap.clear();
  AppData.intercomMap.clear();
  AppData.sceneMap.clear();
  AppData.gatewayMap.clear();
  AppData.roomMap.clear();
  AppData.deviceMap.clear();
  AppData.vDeviceMap.clear();
  AppData.meterMap.clear();
  AppData.knownLinks = [];
  AppData.houseName = undefined;
}

/** Ends a login: the next one, perhaps another account's, must not send this house's id or show its favourites. */
export function cleanMobileMemory(): void {
  cleanAppData();
  AppData.houseMap.clear();
  AppData.commonDevMap.clear();
  AppData.houseId = undefined;
  AppData.location = undefined;
}

export const getBundFlag = (): number | undefined => AppData.flag;

export function setMqttConnected(connected: boolean): void {
  AppData.mqttConnected = connected;
}
