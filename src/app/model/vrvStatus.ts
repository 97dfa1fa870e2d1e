import { recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { stateOf } from "./stateInfo";

/** What a master that tells of a unit may leave out. */
const USUAL: Fields = { slave_mode: "wind", slave_speed: "low", slave_temperature: 25 };

/** Addresses come as number and as text, also with a zero in front. */
const isSameNumber = (a: unknown, b: unknown): boolean => Object.is(Number(a), Number(b));

/** A master knows an indoor unit by its own address and that of its outdoor unit. */
const isEntryOf =
  (channel: unknown, outdoorAddr: unknown) =>
  ({ slave_addr, slave_outdoor_addr }: Fields): boolean =>
    isSameNumber(slave_addr, channel) && isSameNumber(slave_outdoor_addr, outdoorAddr);

/** What the master's state tells of a unit. */
export const unitStatus = (master: Fields, channel: unknown, outdoorAddr: unknown): Fields | undefined =>
  recordsIn(master["slave_status"]).find(isEntryOf(channel, outdoorAddr));

/** The master's list after a report, which may hold only the units and the values that have changed. */
export function mergeEntries(stored: Fields[], reported: Fields[]): Fields[] {
  const entries = stored.map((entry) => ({ ...USUAL, ...entry }));
  for (const news of reported) {
    const place = entries.findIndex(isEntryOf(news["slave_addr"], news["slave_outdoor_addr"]));
    if (place < 0) entries.push({ ...USUAL, ...news });
    else entries[place] = { ...entries[place], ...news };
  }
  return entries;
}

/** A unit's whole entry, as commands carry it; what the master hasn't told is as on a new unit. */
export function fullUnitStatus(unit: VdeviceRecord): Fields {
  const { channel, outdoorAddr } = unit;
  const told = unitStatus(stateOf(unit).function, channel, outdoorAddr);
  const untold = {
    slave_outdoor_addr: Number(outdoorAddr),
    slave_addr: Number(channel),
    slave_switch: false,
    ...USUAL,
  };
  return Object.fromEntries(Object.entries(untold).map(([key, value]) => [key, told?.[key] ?? value]));
}

/** The names of the units that cool and of those that heat on the outdoor unit of this one, itself among them. */
function getModaJurisdiction({ masterDeviceKey, outdoorAddr }: VdeviceRecord) {
  const units = [...AppData.vDeviceMap.values()].filter(
    (unit) => unit.masterDeviceKey === masterDeviceKey && isSameNumber(unit.outdoorAddr, outdoorAddr),
  );
  const running = (mode: string) =>
    units.flatMap((unit) => {
      const { slave_switch, slave_mode } = fullUnitStatus(unit);
      return slave_switch && slave_mode === mode ? [unit.alias] : [];
    });
  return { coldTipArray: running("cold"), heatTipArray: running("heat") };
}

/** By the mode that is barred: what follows the names of one unit, of two, and of more, of whom two are named. */
export type ModeConflictTexts = Record<"heat" | "cold", readonly [one: string, two: string, more: string]>;

/** Why a unit can't have a mode now, if others bar it: an outdoor unit either cools or heats. */
export function modeConflictText(unit: VdeviceRecord, mode: unknown, refusals: ModeConflictTexts): string | undefined {
  if (mode !== "heat" && mode !== "cold") return undefined;
  const { coldTipArray, heatTipArray } = getModaJurisdiction(unit);
  const names = mode === "heat" ? coldTipArray : heatTipArray;
  if (names.length === 0) return undefined;
  return names.slice(0, 2).join(appText("和")) + appText(refusals[mode][Math.min(names.length, 3) - 1]);
}

const COOLING = "处于制冷状态，请切换模式后，再切换开关";
const HEATING = "处于制热状态，请切换模式后，再切换开关";
const SWITCH_REFUSALS: ModeConflictTexts = {
  heat: [COOLING, COOLING, "等处于制冷状态，请切换模式后，再切换开关"],
  cold: [HEATING, HEATING, "等处于制热状态，请切换模式后，再切换开关"],
};

/** Why a unit can't be switched now, neither on nor off. */
export const switchRefusal = (unit: VdeviceRecord): string | undefined =>
  modeConflictText(unit, fullUnitStatus(unit)["slave_mode"], SWITCH_REFUSALS);
