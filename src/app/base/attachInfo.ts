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
  actionType?: DeviceAction["type"];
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
  /** Name of the view in which the user selects the panel's buttons that trigger a linkage. */
  reportKeys?: string;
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

/** State of a thermostat. Optional fields depend on the kind. */
export interface ThermostatState {
  power_on: boolean;
  temperature: number;
  current_temp: number;
  lock_panel: boolean;
  model?: string;
  rev_speed?: string;
  humidness?: number;
  low_temp_enable?: boolean;
  low_temp?: number;
  high_temperature_protect_temp?: number;
}

/** Features of a thermostat that its control view needs. */
export interface ThermostatBlock {
  /** Returns the range of the target temperature in this mode. */
  range(model: unknown): readonly [lowest: number, highest: number];
  step: number;
  hasHumidity?: boolean;
  modes: readonly string[];
  speeds(model: unknown): readonly string[];
  /** Fields that every command must contain, even if they haven't changed. */
  commandFields: readonly (keyof ThermostatState)[];
  /** Fields of the command for another temperature. Defaults to `commandFields`. */
  temperatureFields?: readonly (keyof ThermostatState)[];
  /** Returns additional changes when the user selects another mode. */
  withMode?(state: ThermostatState, model: string): Partial<ThermostatState>;
  /** Protection from frost by a switch ("frostBelow": with an adjustable temperature), or from overheating. */
  protection: "frost" | "frostBelow" | "heat";
  hasProgram?: boolean;
}

export interface SocketBlock {
  /**
   * Its control view has an on/off switch. Sockets for air conditioners stay on: the user controls the appliance by its
   * remote.
   */
  isSwitched?: boolean;
  /**
   * The socket is connected by Wi-Fi: the app can request its readings and change its network. The others are connected
   * to a gateway.
   */
  isWifi?: boolean;
}

/** Properties of a touch panel or touch switch. */
export interface TouchBlock {
  /** Layout of the buttons on the wall, two per row. 0 is an empty position. */
  keyLayout: readonly number[];
  /** Whether the device also switches lamps, on its own channels. */
  isSwitch?: boolean;
  /** Its buttons are always lit, even without an action. */
  isLit?: boolean;
}

/** Properties of a panel with six buttons, two of which can be bound to a device. */
export interface SixKeyBlock {
  /** Kind of devices that its buttons can control. */
  load: "light" | "curtains";
  /** Icons of a button with and without a device. */
  bound: string;
  free: string;
}

/** Purposes of a button on a four-inch screen. */
export type KeyPurpose = "scene" | "device" | "electricityMeter" | "message" | "service" | "metering" | "report";

export interface FourInchBlock {
  /** In the order in which the user can select them. */
  purposes: readonly KeyPurpose[];
  /** Returns the maximum number of buttons on a screen. */
  limitOf(screenId: Id): number;
  /** Users can send it messages, which it shows. */
  takesMessages: boolean;
  /** When the user selects a button and loading fails, shows the error and allows a retry. */
  showsLoadError: boolean;
}

/** Rules in `stateRules.ts`: how reports change the state of some kinds. All others merge them. */
export type ReportRule =
  | "fourWayCtSwitch"
  | "infraredForwarder"
  | "motionSensor"
  | "plcConverter"
  | "sceneTouchPanel"
  | "stemNode"
  | "unchanged"
  | "vrvController";

/**
 * Descriptor of one kind of device or virtual device. Ask it for what differs by kind, instead of comparing type names.
 * `State` contains the fields of its state.
 */
export interface AttachInfo<State extends Fields = Fields> extends Pictures {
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

  /** Set if the device is bound to the house. All others are connected to a gateway, or directly to the cloud. */
  boundAs?: "gateway" | "indoorStation";
  /** The notice about a new device lacks its channels: the app must request them. */
  lacksChannels?: boolean;
  /** Its reports also set whether its channels are offline. */
  reportsForChannels?: boolean;
  /** The device wakes up only to report. The rest of the time it is asleep, not offline. */
  wakesToReport?: boolean;
  /** A device with a rule goes offline and online only with its gateway. */
  reportRule?: ReportRule;

  /** State hooks. `state` is the `function` of the record's state, for a virtual device that of its master. */
  onOffState?(state: State, channel?: Id, outdoorAddr?: Id): unknown;
  icon?(state: State, channel?: Id, outdoorAddr?: Id): string | undefined;
  /** Icon states other than on and off: an alarm, or a curtain that was stopped halfway. */
  iconOverride?(state: State): "alarm" | "stop" | undefined;
  /** Gets a device's configuration and record, or a virtual device's channel and outdoor address. */
  switchStateString?(state: State, second?: Fields | Id, third?: HomeRecord | Id): string | undefined;
  /** Returns the icons by load or curtain kind, for virtual devices by type and record. */
  getDeviceIcon?(kind: Id | undefined, record?: VdeviceRecord): Pictures;

  scene: SceneBlock;
  deviceLink: DeviceLinkBlock;
  defence: DefenceBlock;
  speech: SpeechBlock;
  /** Features that only the views of these kinds need. */
  curtain?: CurtainBlock;
  thermostat?: ThermostatBlock;
  socket?: SocketBlock;
  touch?: TouchBlock;
  sixKeys?: SixKeyBlock;
  fourInch?: FourInchBlock;
  defaultStateInfo?: { defaultFunctionJson?(): State; defaultConfigurationJson?(): Fields };
  /** How a panel's button is bound to the device. Every descriptor has this. */
  touchControl: { getDeviceInfo(record: HomeRecord): Fields };
  LCD?: { screenType(version?: "new" | "old"): number | undefined };
  multifunctionPanel?: { screenType: string; buttonType: number };
}
