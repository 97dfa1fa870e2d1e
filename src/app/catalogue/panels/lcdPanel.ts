import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields, HomeRecord, Id, VdeviceRecord } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { AppData } from "#app/model/AppData";
import { stateOf } from "#app/model/stateInfo";
import { appText } from "#app/translation/appText";
import { commandTarget, isVirtual } from "../commandTarget";
import { type LcdScreenTemplate, newScreenList, oldScreenList } from "./lcdScreens";

/** There are two generations of LCD panels, which support different icons and screens. */
export type LcdGeneration = "old" | "new";

/** Date of the first firmware of the new generation. */
const LCD_VERSION_DATE = 20180828;

export function lcdGeneration(panel: DeviceRecord): LcdGeneration {
  // The phone's cache contains null for missing fields.
  const swVersion = panel.swVersion ?? "";
  if (swVersion.includes("P-DT-CTP-A") || !swVersion.includes("LNPX-CTP")) return "old";
  return Number.parseInt(swVersion.slice(-8), 10) < LCD_VERSION_DATE ? "old" : "new";
}

/** The device that a screen controls. Indoor units also have their addresses. */
export interface ScreenDevice {
  screen_deviceKey?: string;
  screen_vrv_slave_addr?: Id;
  screen_vrv_slave_outdoor_addr?: Id;
}

/** A screen with buttons, or one without buttons that controls a single device. */
export interface LcdScreen extends ScreenDevice {
  screen_id: Id;
  screen_type: Id;
  screen_button_total?: Id;
  screen_name?: string;
  buttonList?: Fields[];
}

export const screensOf = (panel: DeviceRecord): LcdScreen[] =>
  recordsIn(stateOf(panel).configuration["screenList"]) as unknown as LcdScreen[];

const identityOf = ({ screen_id, screen_type, screen_button_total }: LcdScreen): string =>
  [screen_id, screen_type, screen_button_total].join();

/** Returns the current version of a screen, `undefined` if it was deleted, even if another type has its id now. */
export const currentScreen = (panel: DeviceRecord, opened: LcdScreen): LcdScreen | undefined =>
  screensOf(panel).find((screen) => identityOf(screen) === identityOf(opened));

export const hasKeys = ({ screen_type }: Pick<LcdScreen, "screen_type">): boolean => sameId(screen_type, 0);

const MAX_SCREENS = 6;

export const canAddScreen = (panel: DeviceRecord): boolean => screensOf(panel).length < MAX_SCREENS;

/** Returns the lowest free id for a screen. */
export function freeScreenId(panel: DeviceRecord): number {
  const taken = screensOf(panel).map(({ screen_id }) => Number(screen_id));
  let id = 1;
  while (taken.includes(id)) id++;
  return id;
}

export const screenTemplates = (panel: DeviceRecord): readonly LcdScreenTemplate[] =>
  lcdGeneration(panel) === "old" ? oldScreenList : newScreenList;

export interface LcdKey {
  id: number;
  name: string;
  /** "map5.bmp" */
  icon: string;
  /** The button as the cloud stores it, `undefined` if it was never changed. */
  stored: Fields | undefined;
}

/** Default names and icons of the buttons. */
const KEYS: [name: string, icon: number][] = [
  ["回家", 19],
  ["离家", 18],
  ["走廊灯", 1],
  ["会客", 2],
  ["会议", 3],
  ["休闲", 4],
];

export const iconName = (icon: number): string => `map${icon}.bmp`;

export function lcdKeyOf(screen: LcdScreen | undefined, id: number): LcdKey {
  const stored = recordsIn(screen?.buttonList).find((key) => sameId(key["button_id"] as Id, id));
  const [name, icon] = KEYS[id - 1]!;
  return {
    id,
    name: String(stored?.["button_name"] || appText(name)),
    icon: String(stored?.["icon_name"] || iconName(icon)),
    stored,
  };
}

/** Returns the buttons of a screen, none if the panel has no layout for their number. */
export function lcdKeysOf(screen: LcdScreen): LcdKey[] {
  const count = Number(screen.screen_button_total);
  return !(count > 0 && count <= KEYS.length)
    ? []
    : KEYS.slice(0, count).map((_, index) => lcdKeyOf(screen, index + 1));
}

/** Returns whether a button runs a list of actions. Otherwise it switches a single lamp. */
export const runsScene = ({ stored }: LcdKey): boolean => sameId(stored?.["button_mode"] as Id, 1);

/** Returns the actions of a button, an empty list if it has none. */
export const keyActionsOf = ({ stored }: LcdKey): Fields[] => recordsIn(stored?.["button_ctrls"]);

/** Gestures in front of the panel, by the direction of the hand. */
export type Wave = "right" | "left";
export const HAND_WAVES: readonly Wave[] = ["right", "left"];

/** Returns the gestures that trigger this button. */
export function handWavesOf(panel: DeviceRecord, screenId: Id, keyId: Id): Wave[] {
  const { configuration } = stateOf(panel);
  const of = (wave: Wave, field: string) => configuration[`gesture_${wave}_${field}`] as Id;
  return HAND_WAVES.filter(
    (wave) => of(wave, "enable") && sameId(of(wave, "button_id"), keyId) && sameId(of(wave, "screen_id"), screenId),
  );
}

/** Returns the button that a gesture triggers, if there is one. */
export const handWaveKeyOf = (panel: DeviceRecord, wave: Wave): LcdKey | undefined =>
  screensOf(panel)
    .filter(hasKeys)
    .flatMap((screen) =>
      lcdKeysOf(screen).filter(({ id }) => handWavesOf(panel, screen.screen_id, id).includes(wave)),
    )[0];

/** Type of the screens that control an indoor unit. */
const UNITS = 7;

/** Returns the devices behind the panel's gateway that a screen of this type can control. */
export function devicesForScreen(panel: DeviceRecord, type: Id): (DeviceRecord | VdeviceRecord)[] {
  const { gatewayDeviceKey } = panel;
  const fits = ({ attachInfo }: HomeRecord) => sameId(attachInfo?.LCD?.screenType(lcdGeneration(panel)), type);
  const near = [...AppData.deviceMap.values()].filter(
    (device) => gatewayDeviceKey && device.gatewayDeviceKey === gatewayDeviceKey && device.attachInfo?.LCD,
  );
  if (!sameId(type, UNITS)) return near.filter(fits);
  const units = [...AppData.vDeviceMap.values()].filter(fits);
  return near.flatMap(({ deviceKey }) => units.filter(({ masterDeviceKey }) => masterDeviceKey === deviceKey));
}

/** Returns the fields in which a screen stores its device. */
export const toScreenDevice = (record: DeviceRecord | VdeviceRecord): ScreenDevice => ({
  screen_deviceKey: commandTarget(record).deviceKey,
  ...(isVirtual(record) && {
    screen_vrv_slave_addr: Number(record.channel) || 0,
    screen_vrv_slave_outdoor_addr: Number(record.outdoorAddr) || 0,
  }),
});

const ADDRESSES = ["screen_vrv_slave_addr", "screen_vrv_slave_outdoor_addr"] as const;

/** Returns the device that a stored screen controls, `undefined` if there is none. */
export function findScreenDevice(screen: ScreenDevice & Pick<LcdScreen, "screen_type">): ScreenDevice | undefined {
  const { screen_deviceKey } = screen;
  if (!screen_deviceKey || screen_deviceKey === "device not in db") return undefined;
  if (!sameId(screen.screen_type, UNITS)) return { screen_deviceKey };
  const [unit, outdoor] = ADDRESSES.map((field) => Number(screen[field] ?? -1));
  if (unit === -1 || outdoor === -1) return undefined;
  return { screen_deviceKey, screen_vrv_slave_addr: unit!, screen_vrv_slave_outdoor_addr: outdoor! };
}
