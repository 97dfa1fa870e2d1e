import type { DeviceAction, DeviceRecord, Fields, HomeRecord, Id, VdeviceRecord } from "./records";

/** Names of icons. A descriptor contains only names of icons and screens, no code. */
export interface Pictures {
  iconOnline?: string;
  iconOffline?: string;
  iconStateOn?: string;
  iconStateOff?: string;
  iconStateStop?: string;
}

/** How a list shows an action or trigger: its label, and the row or button that it corresponds to. */
export interface ActionLabel {
  message: string;
  selectedIndex?: number | "none";
  state?: string | number;
}

/** The device that an action, a trigger or a zone's sensor belongs to. */
export interface ItemTarget {
  deviceModel?: HomeRecord;
  /** For a virtual device the key of its master. */
  deviceKey?: string;
  /** Type name of a device, or type number of a virtual device. */
  deviceType?: Id;
  channel?: Id;
  outdoorAddr?: Id;
}

/** How the cloud stores the actions of a kind, if not simply as the action with the type "controlDevice". */
export interface CloudActionFormat {
  /** Extracts this channel's action from a stored command to its master. Returns `undefined` if there is none. */
  read?(command: Fields, channel: VdeviceRecord): Fields | undefined;
  /** Name of the list in which the master takes the actions of all channels. */
  list?: "slave_status" | "channel_collection";
  /** How the cloud sends the command. Defaults to "controlDevice". */
  road?: DeviceAction["type"];
  /** Returns a command that must be sent before the action, if there is one. */
  first?(action: Fields, item: ItemTarget): Fields | undefined;
  /** Key code of the OK button, which is sent after the action, because some appliances need it as confirmation. */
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
  /** May change `current` and return it. */
  jsonAccordState?(state: "on" | "off", current: Fields | undefined, item?: ItemTarget): Fields;
  /**
   * Returns the action for the selection in an editor. Generic editors pass true for the first row, false for the
   * second, `undefined` for later ones.
   */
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

/** The inputs or states of a device from which the user selects what triggers a zone. */
export interface SensorInputs {
  labels: string[];
  /** Returns the report that the input in this row sends. */
  condition(row: number): Fields;
  /** Message if the user hasn't selected any. */
  noneText: string;
}

export interface DefenceBlock {
  supportSensor: boolean;
  supportAlarm: boolean;
  sensorJsonDefault?(item: ItemTarget): Fields;
  inputs?: SensorInputs;
  /** `condition` is a list if the picker returned an entry per selected channel. */
  sensorObject?(condition: Fields | Fields[]): ActionLabel;
  alarmJsonDefault?(): Fields;
  alarmObject?(action: Fields): ActionLabel;
}

export interface SpeechBlock {
  support: boolean;
  /** Switches the device on or off, then calls either `ok` or `fail`, once. */
  onOff?(record: HomeRecord, isOn: boolean, ok: () => void, fail: (text: string) => void): void;
  jsonOnOff?(isOn: boolean, channel?: Id): Fields;
}

/** A curtain motor: the field for its operation, and additional fields of each command. */
export interface Motor {
  field: string;
  more?: Fields;
}

export interface CurtainBlock {
  /** The curtain's motors, one for each track. */
  motors: readonly Motor[];
  /** Number of the curtain kind, if it is fixed. Otherwise it is in the device's state. */
  kind?: number;
  /** Returns the opening percent, `undefined` if unknown. Only for curtains that can be moved to a percentage. */
  opening?(state: Fields): number | undefined;
  /** The curtain can't be moved until its travel times have been measured in its settings view. */
  isTimed?: boolean;
}

/**
 * Descriptor of one kind of device or virtual device. Ask it for what differs by kind, instead of comparing type names.
 */
export interface AttachInfo extends Pictures {
  /** Name of the control view, or of the page if `tap` is "page". */
  component?: string;
  /**
   * Action of a tap on the card: switch the device, open the control view in a bottom sheet, open the page or open the
   * edit page. If omitted, a tap does nothing.
   */
  tap?: "switch" | "sheet" | "page" | "edit";
  /** The page that a tap opens shows live video. */
  isCamera?: boolean;
  /** On the home tab a tap on the icon opens the control view, too, so that nobody cuts the power by accident. */
  isOpenedAtHome?: boolean;
  /** Name of the settings view in the device's edit page. */
  configComponent?: string;
  isShowSaveBtn?: boolean;
  isSupportReplace?: boolean;
  isShowHomePage?: boolean;
  /** Always set for devices, and always `undefined` for virtual devices. */
  hasVdevice?: boolean;
  maxVirtualNumber?: number;
  /** The master reports and takes its switched channels in one list. Most other masters have a field per channel. */
  hasChannelList?: boolean;
  isCountDevice?: boolean;
  isSupportSingleLamp?: boolean;
  isSupportTouchControlSwitch?: boolean;
  sixKeyTouchSupport?: "light" | "curtains";
  isCanDelayReport?: boolean;
  sceneActionArray?: string[];
  /** Values of `screen_action` in an LCD panel's requests to add and to delete a screen. */
  screen_action_add?: number;
  screen_action_delete?: number;
  groupFilterType: string;

  /** State hooks. `state` is the `function` of the record's state, for a virtual device that of its master. */
  onOffState?(state: Fields, channel?: Id, outdoorAddr?: Id): unknown;
  icon?(state: Fields, channel?: Id, outdoorAddr?: Id): string | undefined;
  /** Icon states other than on and off: an alarm, or a curtain that was stopped halfway. */
  sign?(state: Fields): "alarm" | "stop" | undefined;
  /** Gets a device's configuration and record, or a virtual device's channel and outdoor address. */
  switchStateString?(state: Fields, second?: Fields | Id, third?: HomeRecord | Id): string | undefined;
  /** Returns the icons by load or curtain kind, for virtual devices by type and record. */
  getDeviceIcon?(kind: Id | undefined, record?: VdeviceRecord): Pictures;

  scene: SceneBlock;
  deviceLink: DeviceLinkBlock;
  defence: DefenceBlock;
  speech: SpeechBlock;
  curtain?: CurtainBlock;
  defaultStateInfo?: { defaultFunctionJson?(): Fields; defaultConfigurationJson?(): Fields };
  /** How a panel's button is bound to the device. Every descriptor has this. */
  touchControl: { getDeviceInfo(record: HomeRecord): Fields };
  LCD?: { screenType(version?: "new" | "old"): number | undefined };
  multifunctionPanel?: { screenType: string; buttonType: number };
}
