import { integerParser } from "#app/base/integerParser";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

/** The kind of appliance whose keys an own remote began with. */
export type LearnType = "AIR" | "HEATER" | "TV" | "TVBOX" | "FAN";

export interface CustomKey {
  /** As people gave it, never translated. */
  name: string;
  /** The number of its picture; without one its name is drawn. */
  img?: number;
  keyCode: number;
}

export interface Layout {
  btnList: CustomKey[];
  learnType?: LearnType;
}

/** Stored layouts hold these places: add only at the end. */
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

/** The pictures of an appliance's keys, by their codes. */
const keyPictures: Record<LearnType, Record<number, string>> = {
  AIR: ["power", "off", "cycle", "sleep"],
  HEATER: ["power"],
  TV: [...screen, "home", "settings"],
  TVBOX: [...screen, "page_up", "page_down"],
  FAN: { 0: "power", 8: "swing", 10: "wind", 12: "home", 13: "menu" },
};

const isKind = (learnType: unknown): learnType is LearnType =>
  typeof learnType === "string" && Object.hasOwn(keyPictures, learnType);

/** The picture of a key; "" where the appliance has none for it. */
export function pictureOf(learnType: LearnType | undefined, keyCode: number): string {
  const name = learnType && keyPictures[learnType][keyCode];
  return name ? `key_${name}` : "";
}

/** By what a layout remembers a key's picture. */
export const imageOf = (learnType: LearnType, keyCode: number): number =>
  PICTURES.indexOf(keyPictures[learnType][keyCode] ?? "") + 1;

/** A key takes the place of the one that has its code, or comes last. */
export function withKey(keys: readonly CustomKey[], key: CustomKey): CustomKey[] {
  const place = keys.findIndex(({ keyCode }) => keyCode === key.keyCode);
  return place < 0 ? [...keys, key] : keys.with(place, key);
}

const readCode = integerParser(0, 999_999);

function readKey({ name, img, keyCode }: Fields): CustomKey[] {
  const code = readCode(String(keyCode));
  if (code === undefined) return [];
  return [{ name: String(name ?? ""), ...(typeof img === "number" && { img }), keyCode: code }];
}

/** The keys of an own remote; nothing when it has none yet, or none that can be read. */
export function readLayout(text: unknown): Layout | undefined {
  const stored = parseRecord(text);
  if (!stored) return undefined;
  const { btnList, learnType } = stored;
  const keys = recordsIn(btnList).flatMap(readKey);
  return { btnList: keys.reduce<CustomKey[]>(withKey, []), ...(isKind(learnType) && { learnType }) };
}

export const keysIn = (text: unknown): CustomKey[] => readLayout(text)?.btnList ?? [];

export const writeLayout = (btnList: readonly CustomKey[], learnType: LearnType): string =>
  JSON.stringify({ btnList: btnList.map(({ name, img, keyCode }) => ({ name, img, keyCode })), learnType });

/** Keys that people add have codes from here on. */
const FIRST_ADDED = 100;

export const nextKeyCode = (keys: readonly CustomKey[]): number =>
  Math.max(FIRST_ADDED - 1, ...keys.map(({ keyCode }) => keyCode)) + 1;
