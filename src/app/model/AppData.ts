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
} from "../base/records";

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

  /** Keys that this phone chose as replacements. */
  readonly replaceList = new Set<string>();
  readonly wifiDeviceTopicList = ["SMOKESEN", "GASSEN", "WIFIPLUG", "WATERSEN", "WIFIINFRARED", "SOSSEN"] as const;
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
  password?: string;

  houseId?: Id;
  houseName?: string;
  location?: string;

  /** The broker connection's last report; absent before the first. */
  mqttConnected?: boolean;
}

export const AppData = new HomeModel();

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
