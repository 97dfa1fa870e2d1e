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
