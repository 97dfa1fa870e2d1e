import type { DeviceAction, DeviceRecord, Fields, HomeRecord, Id, VdeviceRecord } from "./records";

/** Pictures are named, screens are named: a descriptor holds no code of either. */
export interface Pictures {
  iconOnline?: string;
  iconOffline?: string;
  iconStateOn?: string;
  iconStateOff?: string;
  iconStateStop?: string;
}

/** How an action or trigger reads in a list: its label, and the row or button that it stands for. */
export interface ActionLabel {
  message: string;
  selectedIndex?: number | "none";
  state?: string | number;
}

/** What an action, a trigger or a zone's sensor is for. */
export interface ItemTarget {
  deviceModel?: HomeRecord;
  /** A virtual device's master. */
  deviceKey?: string;
  /** The type name of a device, the type number of a virtual device. */
  deviceType?: Id;
  channel?: Id;
  outdoorAddr?: Id;
}

/** How the cloud keeps the actions of a kind, where that isn't the action itself under "controlDevice". */
export interface CloudActionFormat {
  /** What a master's stored command says to this channel of it, if anything. */
  read?(command: Fields, channel: VdeviceRecord): Fields | undefined;
  /** The list in which its master takes the actions of all channels. */
  list?: "slave_status" | "channel_collection";
  /** The road that the cloud sends the command by. */
  road?: DeviceAction["type"];
  /** What the device has to be told before the action itself. */
  first?(action: Fields, item: ItemTarget): Fields | undefined;
  /** The key that makes the appliance take what the action has sent. */
  okKey?: number;
}

export interface SceneBlock {
  supportCommon: boolean;
  supportReverse?: boolean;
  showSwitch?: boolean;
  showAlert?: boolean;
  actionComponent?: string;
  actionArray?: string[];
  dlActionConfig?: { message: string }[];
  sceneActionArray?: Fields[];
  jsonDefault?(item: ItemTarget): Fields;
  /** May change and return the action that it is given. */
  jsonAccordState?(state: "on" | "off", current: Fields | undefined, item?: ItemTarget): Fields;
  /** The action for what was chosen in an editor; the generic ones say whether it is the first row, the second or a later one. */
  jsonAccordAlert?(choice: unknown, channel: unknown, row: number, record?: HomeRecord): Fields | undefined;
  actionObject?(action: Fields, record?: HomeRecord): ActionLabel | undefined;
  stored?: CloudActionFormat;
}

export interface DeviceLinkBlock {
  supportTrigger: boolean;
  triggerCategory?: string[];
  keyword?: Record<string, string[]>;
  charType?: Record<string, string>;
  triggerComponent?: string;
  triggerShowSwitch?: boolean;
  triggerArray?: Fields[];
  triggerObject?(functions: Fields, item: ItemTarget, category: string): ActionLabel | undefined;
  triggerNewSelectByCategory?(category: string, record: DeviceRecord): Fields[] | undefined;
  triggerSelectIndex?(trigger: Fields | undefined, category: string): number | undefined;
  triggerNewJsonByCategory?(category: string, chosen: unknown): Fields | undefined;
}

/** The inputs or states of one device, among which people choose what sets off a zone. */
export interface SensorInputs {
  labels: string[];
  /** What is reported by the input in this row. */
  condition(row: number): Fields;
  /** Says that none is chosen. */
  noneText: string;
}

export interface DefenceBlock {
  supportSensor: boolean;
  supportAlarm: boolean;
  sensorJsonDefault?(item: ItemTarget): Fields;
  inputs?: SensorInputs;
  /** `condition` is a list where a picker gave one entry for each chosen channel. */
  sensorObject?(condition: Fields | Fields[]): ActionLabel;
  alarmJsonDefault?(): Fields;
  alarmObject?(action: Fields): ActionLabel;
}

export interface SpeechBlock {
  support: boolean;
  /** Commands the device on or off; exactly one of `ok` and `fail` follows. */
  onOff?(record: HomeRecord, isOn: boolean, ok: () => void, fail: (text: string) => void): void;
  jsonOnOff?(isOn: boolean, channel?: Id): Fields;
}

/** A motor that is told operations: the field for them, and what else goes with each command. */
export interface Motor {
  field: string;
  more?: Fields;
}

export interface CurtainBlock {
  /** One for each track. */
  motors: readonly Motor[];
  /** The kind of curtain that they move, where the state has no say in it. */
  kind?: number;
  /** How far open it is, in percent, where a curtain is told that; nothing when it doesn't know. */
  opening?(state: Fields): number | undefined;
  /** It moves only once the times of its travel have been measured on its settings view. */
  isTimed?: boolean;
}

/** The descriptor of one kind of device or virtual device: what differs by kind is asked here, never by type name. */
export interface AttachInfo extends Pictures {
  /** Name of the control view; with `tap` "page", of the page. */
  component?: string;
  /** What a tap on the card does: switch at once, open the control view in the sheet, push the page, or open the edit page. Absent: nothing. */
  tap?: "switch" | "sheet" | "page" | "edit";
  /** The page that a tap pushes shows its live picture. */
  isCamera?: boolean;
  /** On the home tab a tap on its state picture opens it too: nobody shall cut its power by a slip. */
  isOpenedAtHome?: boolean;
  /** Name of the settings view inside the device edit page. */
  configComponent?: string;
  isShowSaveBtn?: boolean;
  isSupportReplace?: boolean;
  isShowHomePage?: boolean;
  /** True or false on every device; absent on every virtual device. */
  hasVdevice?: boolean;
  maxVirtualNumber?: number;
  /** It reports its switched channels in one list and is told them so. Most other masters have a field for each. */
  hasChannelList?: boolean;
  isCountDevice?: boolean;
  isSupportSingleLamp?: boolean;
  isSupportTouchControlSwitch?: boolean;
  sixKeyTouchSupport?: "light" | "curtains";
  isCanDelayReport?: boolean;
  sceneActionArray?: string[];
  /** What an LCD panel's requests to add and to delete a screen carry as `screen_action`. */
  screen_action_add?: number;
  screen_action_delete?: number;
  groupFilterType: string;

  /** State hooks: `state` is the record's own `function`, for a virtual device its master's. */
  onOffState?(state: Fields, channel?: Id, outdoorAddr?: Id): unknown;
  icon?(state: Fields, channel?: Id, outdoorAddr?: Id): string | undefined;
  /** What its picture says beyond on and off: an alarm, or that it stopped on its way. */
  sign?(state: Fields): "alarm" | "stop" | undefined;
  /** A device's hook gets its configuration and record, a virtual device's its channel and outdoor address. */
  switchStateString?(state: Fields, second?: Fields | Id, third?: HomeRecord | Id): string | undefined;
  /** Pictures by load or curtain kind; for virtual devices by type and record. */
  getDeviceIcon?(kind: Id | undefined, record?: VdeviceRecord): Pictures;

  scene: SceneBlock;
  deviceLink: DeviceLinkBlock;
  defence: DefenceBlock;
  speech: SpeechBlock;
  curtain?: CurtainBlock;
  defaultStateInfo?: { defaultFunctionJson?(): Fields; defaultConfigurationJson?(): Fields };
  /** How a panel's key is bound to the device; every descriptor has a binding. */
  touchControl: { getDeviceInfo(record: HomeRecord): Fields };
  LCD?: { screenType(version?: "new" | "old"): number | undefined };
  multifunctionPanel?: { screenType: string; buttonType: number };
}
