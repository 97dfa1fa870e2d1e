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

/** The logged-in user's home. Maps have the order of the lists on screen. Only `commonDevMap` has keys of type `Id`. */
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
  /** Keys of the gateways and indoor stations at the last login, used until the home is loaded. */
  knownLinks: string[] = [];

  /** Keys of the new devices that were selected on this phone to replace others. */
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
  /** The password of `loginAccount`, if this phone has it. Empty after a login by SMS code. */
  password?: string;

  houseId?: Id;
  houseName?: string;
  location?: string;

  /** The last reported state of the connection to the broker, `undefined` before the first report. */
  mqttConnected?: boolean;
}

export const AppData = new HomeModel();

/** Returns the login fields that the cache stores. */
export function userInfo(): CachedUser {
  const { brokerName, brokerPassword, domain, userId, wechat, email, userName, token, refreshToken } = AppData;
  return { brokerName, brokerPassword, domain, userId, wechat, email, userName, token, refreshToken };
}

/** Returns the keys of the gateways and indoor stations that forward the home's reports. */
export function reportSourceKeys(): string[] {
  const keys = [...AppData.gatewayMap.keys(), ...AppData.intercomMap.keys()];
  return keys.length > 0 ? keys : AppData.knownLinks;
}

/** Saves what the next app start needs to connect to this home immediately. */
export function saveLastLogin(): void {
  const { loginAccount: account, houseId } = AppData;
  if (account && houseId !== undefined) lastLogin.save({ ...userInfo(), account, houseId, links: reportSourceKeys() });
}

/** Saves the login fields after a change, in the cache and for the next app start. */
export function saveLogin(fail?: (text: string) => void): void {
  saveUserInfo(userInfo(), undefined, fail);
  saveLastLogin();
}

type LoginField = keyof CachedUser | "cameraId" | "cameraCode1" | "cameraCode2" | "flag";
/** The reply to a login request. `id` is the user's id. */
export interface LoginReply extends Partial<Pick<HomeModel, LoginField>> {
  id?: Id;
}

/** Adopts the login fields of a login reply or a cached user, of a token refresh only the tokens and the id. */
export function DataHandle(reply: LoginReply, mode?: "refreshToken"): void {
  AppData.token = reply.token ?? AppData.token;
  AppData.refreshToken = reply.refreshToken || AppData.refreshToken;
  AppData.userId = reply.id ?? AppData.userId;
  if (mode === "refreshToken") {
    saveLogin();
    return;
  }
  // Also clears fields that this reply lacks: their values belong to the previous login.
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

/** Clears the data that the next load replaces. Favorites stay until their new order has arrived. */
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

/** Clears the home at the end of a login: the next account must not send this house's id or show its favorites. */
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
