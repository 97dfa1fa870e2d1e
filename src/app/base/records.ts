import type { AttachInfo } from "./attachInfo";

/** Peers send ids as numbers or strings. Maps use the string as the key. */
export type Id = number | string;

/** Fields of a device's state or of an action, as the peers send them. They depend on the kind of device. */
// biome-ignore lint/suspicious/noExplicitAny: each kind's own code knows its fields
export type Fields = Record<string, any>;

/** A device's state, parsed from the JSON text in `stateInfo`. */
export interface StateInfo<State extends Fields = Fields> {
  function: State;
  configuration: Fields;
  alarm?: Fields;
  [other: string]: unknown;
}

export interface VersionEntry {
  type: string;
  version: string;
}

/** Fields that the app adds to all records of the home (`addAttachInfo`). */
interface Attached<State extends Fields = Fields> {
  /** Type name, from the serial number. */
  deviceType?: string;
  /** Descriptor of the kind. Shared by all its records, or a copy with other icons. */
  attachInfo?: AttachInfo<State>;
  /** Whether screens show the record as offline. */
  offlineState?: boolean;
  /** Set by the lists: whether this entry is a virtual device. */
  isVdevice?: boolean;
}

/**
 * An entry of `deviceMap`, `gatewayMap` or `intercomMap`. `State` contains the fields of its state, if the kind
 * is known.
 */
export interface DeviceRecord<State extends Fields = Fields> extends Attached<State> {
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
  /** `offline` as the device itself last reported it. Reports from its gateway don't change this. */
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
  /** JSON text: how a Wi-Fi device connects to its broker. */
  brokerInfo?: string;
  /** JSON text: when the cloud sends messages about a thermostat. */
  alarmConfig?: string | null;
  /** JSON text with the device's energy class. */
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
  /** The icon number that the user selected for this channel. */
  vDeviceIcon?: Id;
  /** The master's record, which contains the state. */
  deviceInfo?: DeviceRecord;
  offline?: boolean;
  /** Only for remotes stored in the cloud: their id in infrared requests. */
  id?: Id;
  /** 0: not set up, 1: uses one of the cloud's code sets, 2: uses learned buttons. */
  controlType?: Id;
  /** JSON text with a custom remote's buttons; its `learnType` is the kind of appliance. */
  layout?: string;
  /** JSON text with the last requested state of an air conditioner or water heater. */
  status?: string;
}

export interface MeterRecord extends Attached {
  deviceKey?: string;
  meterNo?: string;
  /** 0: rail-mounted, 1: electricity meter, 2: read through a collector. */
  type?: Id;
  alias?: string;
  meterId?: Id;
  roomId?: Id;
  state?: Id;
  commonFlag?: Id | null;
  /** JSON text of the last reading. */
  meterValue?: string;
}

/** Any record that lists show as a device. */
export type HomeRecord = DeviceRecord | VdeviceRecord | MeterRecord;

/** Entry in the sort order of a room's content. Type 5: device, 6: virtual device, 7: scene. */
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
  /** Name of a built-in image, or the user's own photo. */
  imageSource?: string | { uri: string };
}

/** An action in the format that scenes, linkages, zones and panel buttons store. */
export type ActionListEntry = DeviceAction | ZoneAction | SceneAction;

interface StoredAction {
  /** Step of the linkage. Elsewhere "0", except for a song: "1", because its room must be switched on first. */
  sort?: string;
  /** Delay before the action (s). */
  delay?: number;
}

export interface DeviceAction extends StoredAction {
  /** How the cloud sends the command. */
  type: "controlDevice" | "controlMqttDevice" | "controlInfrared";
  /** For a virtual device the key of its master. */
  deviceKey: string;
  cmd?: string;
  function: Fields;
  /** Days and hours to which the action is limited. */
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

/** Runs a scene or linkage at a time of day; `time` is a cron expression. */
export interface TimingTrigger {
  type: "timing";
  time: string;
  status?: "start" | "stop";
}

/** Runs a linkage at sunrise or sunset. */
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
  /** A scene's timers, followed by an entry `click`: the user can run it. */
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

/** Requested state of a zone. */
export interface ZoneState {
  defenceId: Id;
  defenceState: string;
}

/** A security zone. */
export interface DefenceRecord {
  defenceId: Id;
  alias?: string;
  defenceType?: Id;
  /** 0: a 24-hour zone, which can't be disarmed. */
  defaultDefence?: Id;
  state?: Id;
  defenceCode?: Id;
  /** Delay (s) from arming until the zone is active, and from a sensor's report until the alarm sounds. */
  delayTime?: Id;
  alarmDelayTime?: Id;
  /** Sensors that trigger the alarm, with one entry per channel. */
  sensorList?: ZoneEntry[];
  /** Devices that sound the alarm: actions in the format of scenes, and indoor stations. */
  alarmList?: (ActionListEntry | ZoneEntry)[];
  /** Commands that stop the alarm. */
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

/** A favorite. Type 1: device, 4: virtual device. */
export interface CommonUseEntry {
  type: Id;
  id: Id;
  keyword: Id;
}

/** A message as the dispatcher receives it; `data` is its payload as text. */
export interface TopicMessage {
  topic: string;
  data: string;
}

/** A gateway's report about one device. */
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
