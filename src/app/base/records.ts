import type { AttachInfo } from "./attachInfo";

/** Ids come as number or text; maps are keyed by the text. */
export type Id = number | string;

/** Fields of a device's state or of an action, as the peers send them; which there are depends on the kind. */
// biome-ignore lint/suspicious/noExplicitAny: each kind's own code knows its fields
export type Fields = Record<string, any>;

/** A device's state, held as JSON text in `stateInfo`. */
export interface StateInfo {
  function: Fields;
  configuration: Fields;
  alarm?: Fields;
  [other: string]: unknown;
}

export interface VersionEntry {
  type: string;
  version: string;
}

/** What attachment adds to every record of the home. */
interface Attached {
  /** Type name, from the serial number. */
  deviceType?: string;
  /** How this kind looks, reads and is commanded. Shared by all records of the kind, or a copy with pictures of its own. */
  attachInfo?: AttachInfo;
  /** To be shown offline. */
  offlineState?: boolean;
  /** Set by the lists: whether this entry is a virtual device. */
  isVdevice?: boolean;
}

/** An entry of `deviceMap`, `gatewayMap` or `intercomMap`. */
export interface DeviceRecord extends Attached {
  deviceKey: string;
  sn?: string;
  alias?: string;
  roomId?: Id;
  gatewayDeviceKey?: string;
  channel?: Id;
  aid?: string;
  masterAid?: string;
  password?: string;
  userId?: Id;
  rfType?: string;
  address?: string;
  remark?: string;
  topic?: string;
  chipType?: string;
  chipSwVersion?: string;
  typeName?: string;
  stateInfo?: string;
  swVersion?: string;
  mcuVersion?: string;
  versionCollection?: VersionEntry[] | string | null;
  commonFlag?: Id | null;
  vdeviceList?: VdeviceRecord[];
  offline?: boolean;
  /** What it last said of that itself; a report of its gateway doesn't change it. */
  saysOffline?: boolean;
  rollingCurtain?: Id;
  slaveDevice?: string;
  typecode?: string;
  icon?: Id;
  code?: Id;
  houseId?: Id;
  createTime?: Id;
  updateTime?: Id;
  deviceTypeId?: Id;
  localControlIP?: string;
  /** JSON text: how a Wi-Fi device reaches its broker. */
  brokerInfo?: string;
  /** JSON text: the rules by which the cloud sends messages about a thermostat. */
  alarmConfig?: string | null;
  /** JSON text: what its energy is counted under. */
  tag?: string | null;
  leaveHome?: Id;
  goHome?: Id;
  leaveDefence?: Id;
  goDefence?: Id;
}

/** A channel or sub-unit of a master device or gateway. */
export interface VdeviceRecord extends Attached {
  vdeviceId: Id;
  masterDeviceKey: string;
  roomId?: Id;
  alias?: string;
  channel?: Id;
  typeName?: string;
  type?: Id;
  outdoorAddr?: Id;
  commonFlag?: Id | null;
  remark?: string;
  icon?: Id;
  /** The icon number chosen for this channel. */
  vDeviceIcon?: Id;
  /** The master's record, which holds the state. */
  deviceInfo?: DeviceRecord;
  offline?: boolean;
  /** Remotes that the cloud holds: their id in its infrared requests. */
  id?: Id;
  /** 0 not set up, 1 matched to a code set of the cloud, 2 made of learned keys. */
  controlType?: Id;
  /** JSON text of a custom remote's keys; its `learnType` names the kind of appliance. */
  layout?: string;
  /** JSON text of what an air conditioner or water heater was last told to do. */
  status?: string;
}

export interface MeterRecord extends Attached {
  deviceKey?: string;
  meterNo?: string;
  /** 0 rail-mounted, 1 electricity meter, 2 read through a collector. */
  type?: Id;
  alias?: string;
  meterId?: Id;
  roomId?: Id;
  state?: Id;
  commonFlag?: Id | null;
  /** JSON text of the last reading. */
  meterValue?: string;
}

/** Whatever stands for a device in a list. */
export type HomeRecord = DeviceRecord | VdeviceRecord | MeterRecord;

/** One place in a room's content order: type 5 device, 6 virtual device, 7 scene. */
export interface RoomContentEntry {
  type: Id;
  keyword: Id;
}

export interface RoomRecord {
  roomId: Id;
  roomName?: string;
  houseId?: Id;
  imageId?: Id;
  /** "1" marks the house's default room. */
  status?: Id;
  roomSenenDevSortList?: RoomContentEntry[] | string;
  deviceList?: DeviceRecord[];
  meterList?: MeterRecord[];
  /** Name of a built-in picture, or the user's own photo. */
  imageSource?: string | { uri: string };
}

/** An action as scenes, linkages, zones and panel keys store it. */
export type ActionListEntry = DeviceAction | ZoneAction | SceneAction;

interface StoredAction {
  /** The step of a linkage that it belongs to; "0" everywhere else, but for a song that is played after its room has opened. */
  sort?: string;
  /** Seconds to wait before it. */
  delay?: number;
}

export interface DeviceAction extends StoredAction {
  /** The road that the cloud sends the command by. */
  type: "controlDevice" | "controlMqttDevice" | "controlInfrared";
  /** A virtual device's master. */
  deviceKey: string;
  cmd?: string;
  function: Fields;
  /** The days and the hours that it is limited to. */
  cron?: string;
  time?: string[];
}

/** Arms or disarms a zone. */
export interface ZoneAction extends StoredAction {
  type: "defence";
  defenceId: Id;
  defenceState: "enable" | "disable";
}

/** A step of a linkage that runs a scene. */
export interface SceneAction extends StoredAction {
  type: "smartScene";
  sceneId: Id;
}

/** A time of the day at which a scene or linkage runs by itself; `time` is its cron text. */
export interface TimingTrigger {
  type: "timing";
  time: string;
  status?: "start" | "stop";
}

/** Sunrise or sunset at a place. */
export interface SunTrigger {
  type: "sun";
  time: "sunrise" | "sunset";
  location: { name: string; longitude: Id; latitude: Id };
  status?: "start" | "stop";
}

/** Scenes (`flag` 0) and linkages (`flag` 1). */
export interface SceneRecord {
  sceneId: Id;
  alias?: string;
  houseId?: Id;
  roomId?: Id | null;
  flag?: Id;
  state?: string;
  imageId?: Id;
  mode?: Id;
  commonFlag?: Id | null;
  commonId?: Id;
  actionList?: ActionListEntry[];
  /** A scene's timers, then one entry `click`: it can be run by hand. */
  triggerList?: (TimingTrigger | { type: string })[];
  triggerListV2?: Fields;
  dateCondition?: Fields;
  sendType?: Id;
  type?: string;
}

export interface ZoneEntry {
  deviceKey: string;
  function: Fields;
}

/** What a zone is to become. */
export interface ZoneState {
  defenceId: Id;
  defenceState: string;
}

/** A security zone. */
export interface DefenceRecord {
  defenceId: Id;
  alias?: string;
  defenceType?: Id;
  /** 0: watches day and night, and can't be disarmed. */
  defaultDefence?: Id;
  state?: Id;
  defenceCode?: Id;
  /** Seconds until it watches once it is armed, and until it sounds. */
  delayTime?: Id;
  alarmDelayTime?: Id;
  /** What starts its alarm, one entry for each channel of a device that has several. */
  sensorList?: ZoneEntry[];
  /** What sounds: actions as scenes have them, and indoor units. */
  alarmList?: (ActionListEntry | ZoneEntry)[];
  /** What ends the alarm. */
  releaseList?: ZoneEntry[];
}

export interface HouseRecord {
  houseId: Id;
  name?: string;
  location?: string;
  roomList?: RoomRecord[];
  sceneList?: SceneRecord[];
  defenceList?: DefenceRecord[];
  gatewayList?: DeviceRecord[];
  intercomList?: DeviceRecord[];
}

/** A favourite: type 1 names a device, 4 a virtual device. */
export interface CommonUseEntry {
  type: Id;
  id: Id;
  keyword: Id;
}

/** A message as the dispatcher sees it; `data` is the payload's text. */
export interface TopicMessage {
  topic: string;
  data: string;
}

/** What a gateway publishes about one device. */
export interface DeviceReport {
  deviceKey: string;
  sno?: string;
  errorCode?: Id;
  function?: Fields;
  configuration?: Fields;
  alarm?: Fields;
  offline?: boolean;
  metadata?: { softwareVersion?: string; version_collection?: VersionEntry[] };
}
