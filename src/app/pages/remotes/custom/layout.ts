import { integerParser } from "#app/base/integerParser";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** The appliance whose buttons a custom remote started with. */
export type LearnType = "AIR" | "HEATER" | "TV" | "TVBOX" | "FAN";

export interface CustomKey {
  /** As the user has entered it, never translated. */
  name: string;
  /** Number of its icon. If omitted, the name is shown. */
  img?: number;
  keyCode: number;
}

export interface Layout {
  btnList: CustomKey[];
  learnType?: LearnType;
}

/** Stored layouts contain these indexes: add only at the end. */
const PICTURES = [
  "power",
  "off",
  "cycle",
  "sleep",
  "mute",
  "up",
  "down",
  "left",
  "right",
  "plus",
  "minus",
  "back",
  "source",
  "menu",
  "home",
  "settings",
  "page_up",
  "page_down",
  "swing",
  "wind",
];

const screen = ["power", "mute", "up", "down", "left", "right", "", "plus", "minus", "back", "source", "menu"];

/** The icons of an appliance's buttons, by their codes. */
const keyPictures: Record<LearnType, Record<number, string>> = {
  AIR: ["power", "off", "cycle", "sleep"],
  HEATER: ["power"],
  TV: [...screen, "home", "settings"],
  TVBOX: [...screen, "page_up", "page_down"],
  FAN: { 0: "power", 8: "swing", 10: "wind", 12: "home", 13: "menu" },
};

const isKind = (learnType: unknown): learnType is LearnType =>
  typeof learnType === "string" && Object.hasOwn(keyPictures, learnType);

/** Returns the icon of a button, "" if the appliance has none for it. */
export function keyIconOf(learnType: LearnType | undefined, keyCode: number): string {
  const name = learnType && keyPictures[learnType][keyCode];
  return name ? `key_${name}` : "";
}

/** Returns the number that a layout stores for the icon of a button. */
export const keyIconNumber = (learnType: LearnType, keyCode: number): number =>
  PICTURES.indexOf(keyPictures[learnType][keyCode] ?? "") + 1;

/** Replaces the button with the same code, or adds the button at the end. */
export function upsertKey(keys: readonly CustomKey[], key: CustomKey): CustomKey[] {
  const index = keys.findIndex(({ keyCode }) => keyCode === key.keyCode);
  return index < 0 ? [...keys, key] : keys.with(index, key);
}

const readCode = integerParser(0, 999_999);

function readKey({ name, img, keyCode }: Fields): CustomKey[] {
  const code = readCode(String(keyCode));
  if (code === undefined) return [];
  return [{ name: String(name ?? ""), ...(typeof img === "number" && { img }), keyCode: code }];
}

/** Parses the buttons of a custom remote. Returns `undefined` if it has none yet, or if they can't be read. */
export function readLayout(text: unknown): Layout | undefined {
  const stored = parseRecord(text);
  if (!stored) return undefined;
  const { btnList, learnType } = stored;
  const keys = recordsIn(btnList).flatMap(readKey);
  return { btnList: keys.reduce<CustomKey[]>(upsertKey, []), ...(isKind(learnType) && { learnType }) };
}

export const readKeys = (text: unknown): CustomKey[] => readLayout(text)?.btnList ?? [];

/** Returns the JSON text in which the cloud stores the buttons of a custom remote. */
export const layoutText = (btnList: readonly CustomKey[], learnType: LearnType): string =>
  JSON.stringify({ btnList: btnList.map(({ name, img, keyCode }) => ({ name, img, keyCode })), learnType });

/** First code for buttons that users add. */
const FIRST_ADDED = 100;

export const nextKeyCode = (keys: readonly CustomKey[]): number =>
  Math.max(FIRST_ADDED - 1, ...keys.map(({ keyCode }) => keyCode)) + 1;

/** Returns the code for a new button: `keyCode`, or the next free one if another phone has used that. */
export const freeKeyCode = (keys: readonly CustomKey[], keyCode: number): number =>
  keyCode >= FIRST_ADDED && keys.some((key) => key.keyCode === keyCode) ? nextKeyCode(keys) : keyCode;
