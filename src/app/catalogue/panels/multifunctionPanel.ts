import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { hasOutdoorAddr } from "../callHook";
import { commandTarget, isVirtual } from "../commandTarget";
import { channelNumber } from "../slaveDevices";
import { namedRecords } from "./keyTypes";
import { SCREEN_AIR_CONDITION, SCREEN_CURTAIN, SCREEN_LAMP, SCREEN_SCENE } from "./MultifunctionPanelConstants";

/** A slot for a button on a screen. Without `button_type` it is free. */
export interface PanelKey {
  button_id: number;
  button_type?: number;
  button_name?: string;
  button_icon?: number;
  button_deviceKey?: string;
  button_channel?: Id;
  /** For indoor units the address of their outdoor unit. */
  button_channel_2?: Id;
  scene_mode_ctrl_collection?: Fields[];
}

export interface PanelScreen {
  screen_id: Id;
  screen_name: string;
  button_list?: PanelKey[];
}

const SWITCH_KEY = 1;
const DIMMERS: (number | undefined)[] = [2, 11];
const DOUBLE_TRACK = 10;

const MAX_SCREENS = 4;
const MAX_PER_KIND = 2;
/** A dimmer takes the space of three buttons. If the sum of all weights is above this, no other dimmer fits. */
const DIMMER_WEIGHT = 3;

export const screensOf = (panel: DeviceRecord): PanelScreen[] =>
  recordsIn(stateOf(panel).configuration["screen_list"]) as unknown as PanelScreen[];

export const screenOf = (panel: DeviceRecord, screenId: Id): PanelScreen | undefined =>
  screensOf(panel).find(({ screen_id }) => sameId(screen_id, screenId));

/** Returns the current version of a screen, `undefined` if it was deleted, even if another kind has its id now. */
export const currentScreen = (panel: DeviceRecord, { screen_id, screen_name }: PanelScreen): PanelScreen | undefined =>
  screensOf(panel).find((screen) => sameId(screen.screen_id, screen_id) && screen.screen_name === screen_name);

const keysOf = ({ button_list }: PanelScreen): PanelKey[] =>
  namedRecords(button_list, "button_name") as unknown as PanelKey[];

export const keyAt = (screen: PanelScreen | undefined, slot: number): PanelKey =>
  (screen && keysOf(screen).find(({ button_id }) => sameId(button_id, slot))) ?? { button_id: slot };

/** Returns the type of a button, `undefined` if its slot is free. */
export const typeOf = ({ button_type }: PanelKey): number | undefined =>
  button_type === undefined || button_type === null ? undefined : Number(button_type);

const typeAt = (screen: PanelScreen, slot: number) => typeOf(keyAt(screen, slot));

interface Cell {
  slot: number;
  /** A tall button fills its column, a wide one both columns. */
  sizeClass?: "tall" | "tall wide";
}

const SIX = [0, 1, 2, 3, 4, 5];

/** Buttons that each kind of screen shows, row by row. */
const LAYOUTS: Record<string, (screen: PanelScreen) => Cell[]> = {
  [SCREEN_SCENE]: () => SIX.map((slot) => ({ slot })),
  [SCREEN_LAMP]: (screen) =>
    SIX.flatMap((slot): Cell[] => {
      if (!DIMMERS.includes(typeAt(screen, slot % 2))) return [{ slot }];
      return slot < 2 ? [{ slot, sizeClass: "tall" }] : [];
    }),
  [SCREEN_CURTAIN]: (screen) =>
    typeAt(screen, 0) === DOUBLE_TRACK
      ? [{ slot: 0, sizeClass: "tall wide" }]
      : [0, 1].map((slot) => ({ slot, sizeClass: "tall" })),
  [SCREEN_AIR_CONDITION]: () => [{ slot: 0, sizeClass: "tall wide" }],
};

export const isKnownScreen = ({ screen_name }: PanelScreen): boolean => Object.hasOwn(LAYOUTS, screen_name);
export const cellsOfScreen = (screen: PanelScreen): Cell[] =>
  isKnownScreen(screen) ? LAYOUTS[screen.screen_name]!(screen) : [];

export const canAddScreen = (panel: DeviceRecord): boolean => screensOf(panel).length < MAX_SCREENS;

export const freeScreenId = (panel: DeviceRecord): number | undefined =>
  [0, 1, 2, 3].find((id) => !screenOf(panel, id));

/** Returns an error message if the panel can't have another screen of this kind. */
export function screenError(panel: DeviceRecord, kind: string): string | undefined {
  if (!canAddScreen(panel)) return appText("屏幕已满");
  const isFree = screensOf(panel).filter(({ screen_name }) => screen_name === kind).length < MAX_PER_KIND;
  return isFree ? undefined : appText(`最多存在2个${kind}屏`);
}

/** Returns the slot in which a new button is stored. Large buttons start at the top. */
export function firstSlotFor(slot: number, type: number): number {
  if (DIMMERS.includes(type)) return slot % 2;
  return type === DOUBLE_TRACK ? 0 : slot;
}

function weightOf(screen: PanelScreen): number {
  const types = keysOf(screen).map(typeOf);
  const count = (isMeant: (type: number | undefined) => boolean) => types.filter(isMeant).length;
  return DIMMER_WEIGHT * count((type) => DIMMERS.includes(type)) + count((type) => type === SWITCH_KEY);
}

/** Returns an error message if a device of this type can't be added to a slot. */
export function placementError(screen: PanelScreen, slot: number, type: number): string | undefined {
  const existing = typeAt(screen, slot);
  const isOther =
    screen.screen_name === SCREEN_LAMP
      ? existing !== type
      : screen.screen_name === SCREEN_CURTAIN && (existing === DOUBLE_TRACK) !== (type === DOUBLE_TRACK);
  if (existing !== undefined) return isOther ? appText("请配置相同类型的设备") : undefined;
  const target = firstSlotFor(slot, type);
  const isTaken = target !== slot && typeAt(screen, target) !== undefined;
  if (DIMMERS.includes(type) && (isTaken || weightOf(screen) > DIMMER_WEIGHT)) {
    return appText("按键位置不足，不能添加调光灯");
  }
  // The slots 0 and 1, 2 and 3, 4 and 5 share a row.
  if (type === DOUBLE_TRACK && typeAt(screen, slot ^ 1) !== undefined) {
    return appText("请删除左右相邻的按键上位置的设备，再配置双轨窗帘设备");
  }
  return undefined;
}

/** Returns whether a button can be moved. Buttons for scenes can't, nor can those that fill their screen. */
export const canMove = ({ screen_name }: PanelScreen, key: PanelKey): boolean =>
  screen_name === SCREEN_LAMP || (screen_name === SCREEN_CURTAIN && typeOf(key) !== DOUBLE_TRACK);

/**
 * Returns all buttons of a screen after swapping two slots, or an empty list if both are free. If they can't be
 * swapped, returns an error message.
 */
export function swapKeys(screen: PanelScreen, from: number, to: number): PanelKey[] | string {
  const [a, b] = [keyAt(screen, from), keyAt(screen, to)];
  if (typeOf(a) === undefined && typeOf(b) === undefined) return [];
  if (screen.screen_name === SCREEN_LAMP && typeOf(a) !== typeOf(b)) return appText("请选择相同类型按键交换");
  const others = keysOf(screen).filter(({ button_id }) => !sameId(button_id, from) && !sameId(button_id, to));
  return [{ ...a, button_id: to }, { ...b, button_id: from }, ...others].filter((key) => typeOf(key) !== undefined);
}

type Bindable = DeviceRecord | VdeviceRecord;

/** Channels have the binding of their master. */
const bindingOf = (record: Bindable) =>
  (isVirtual(record) ? record.deviceInfo : record)?.attachInfo?.multifunctionPanel;

export const keyTypeFor = (record: Bindable): number | undefined => bindingOf(record)?.buttonType;

const bindables = (): Bindable[] => [
  ...[...AppData.deviceMap.values()].filter(({ attachInfo }) => !attachInfo?.hasVdevice),
  ...AppData.vDeviceMap.values(),
];

/** Returns the devices and channels behind the panel's gateway that this kind of screen can control. */
export const devicesForScreenType = ({ gatewayDeviceKey }: DeviceRecord, kind: string): Bindable[] =>
  bindables().filter(
    (record) => bindingOf(record)?.screenType === kind && commandTarget(record).gatewayKey === gatewayDeviceKey,
  );

/** Returns the fields in which a button stores its device. */
export const keyDeviceFields = (record: Bindable): Partial<PanelKey> => ({
  button_deviceKey: commandTarget(record).deviceKey,
  button_channel: channelNumber(record.channel),
  ...(isVirtual(record) && hasOutdoorAddr(record) && { button_channel_2: Number(record.outdoorAddr) }),
});

/** Returns the device of a button, if the home still has it. */
export const boundDevice = ({ button_deviceKey, button_channel, button_channel_2 }: PanelKey): Bindable | undefined =>
  bindables().find((record) => {
    const binding = keyDeviceFields(record);
    if (!button_deviceKey || binding.button_deviceKey !== button_deviceKey) return false;
    if (!isVirtual(record)) return true;
    const isUnit = binding.button_channel_2 === undefined || sameId(binding.button_channel_2, button_channel_2);
    return isUnit && sameId(binding.button_channel, button_channel);
  });

/** Returns the current slot of a button. Another phone may have moved it since its screen was opened. */
export function currentSlot(opened: PanelScreen, newest: PanelScreen, slot: number): number {
  const device = boundDevice(keyAt(opened, slot));
  const controlsDevice = (key: PanelKey) => boundDevice(key) === device;
  if (!device || controlsDevice(keyAt(newest, slot))) return slot;
  // Another button for the same device may have been there before.
  const isMoved = (key: PanelKey) => controlsDevice(key) && !controlsDevice(keyAt(opened, key.button_id));
  return keysOf(newest).find(isMoved)?.button_id ?? slot;
}

/** Returns the number by which linkages identify a button. */
export const keyCode = ({ screen_id }: PanelScreen, slot: number): number => 16 * Number(screen_id) + slot;
