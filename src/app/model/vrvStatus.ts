import { recordsIn } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { appText } from "#app/translation/appText";
import { AppData } from "./AppData";
import { stateOf } from "./stateInfo";

/** Defaults for values that a master may omit when it reports a unit. */
const DEFAULTS: Fields = { slave_mode: "wind", slave_speed: "low", slave_temperature: 25 };

/** Compares addresses, which arrive as numbers or strings, also with a leading zero. */
const isSameNumber = (a: unknown, b: unknown): boolean => Object.is(Number(a), Number(b));

/** Masters identify an indoor unit by its address and that of its outdoor unit. */
const isEntryOf =
  (channel: unknown, outdoorAddr: unknown) =>
  ({ slave_addr, slave_outdoor_addr }: Fields): boolean =>
    isSameNumber(slave_addr, channel) && isSameNumber(slave_outdoor_addr, outdoorAddr);

/** Returns the entry of a unit in its master's state. */
export const unitStatus = (master: Fields, channel: unknown, outdoorAddr: unknown): Fields | undefined =>
  recordsIn(master["slave_status"]).find(isEntryOf(channel, outdoorAddr));

/** Merges a report into the master's list. A report may contain only the units and values that have changed. */
export function mergeEntries(stored: Fields[], reported: Fields[]): Fields[] {
  const entries = stored.map((entry) => ({ ...DEFAULTS, ...entry }));
  for (const changes of reported) {
    const index = entries.findIndex(isEntryOf(changes["slave_addr"], changes["slave_outdoor_addr"]));
    if (index < 0) entries.push({ ...DEFAULTS, ...changes });
    else entries[index] = { ...entries[index], ...changes };
  }
  return entries;
}

/** Returns a unit's complete entry, which commands need. Values that the master hasn't reported have defaults. */
export function fullUnitStatus(unit: VdeviceRecord): Fields {
  const { channel, outdoorAddr } = unit;
  const reported = unitStatus(stateOf(unit).function, channel, outdoorAddr);
  const defaults = {
    slave_outdoor_addr: Number(outdoorAddr),
    slave_addr: Number(channel),
    slave_switch: false,
    ...DEFAULTS,
  };
  return Object.fromEntries(Object.entries(defaults).map(([key, value]) => [key, reported?.[key] ?? value]));
}

/** Returns the names of the cooling and the heating units on the outdoor unit of this unit, including this one. */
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

/** Texts by the blocked mode. They follow the name of one unit, the names of two, or the first two names of more. */
export type ModeConflictTexts = Record<"heat" | "cold", readonly [one: string, two: string, more: string]>;

/** Returns why other units block a mode, `undefined` if they don't. An outdoor unit either cools or heats. */
export function modeConflictText(unit: VdeviceRecord, mode: unknown, texts: ModeConflictTexts): string | undefined {
  if (mode !== "heat" && mode !== "cold") return undefined;
  const { coldTipArray, heatTipArray } = getModaJurisdiction(unit);
  const names = mode === "heat" ? coldTipArray : heatTipArray;
  if (names.length === 0) return undefined;
  return names.slice(0, 2).join(appText("和")) + appText(texts[mode][Math.min(names.length, 3) - 1]);
}

const COOLING = "处于制冷状态，请切换模式后，再切换开关";
const HEATING = "处于制热状态，请切换模式后，再切换开关";
const SWITCH_REFUSALS: ModeConflictTexts = {
  heat: [COOLING, COOLING, "等处于制冷状态，请切换模式后，再切换开关"],
  cold: [HEATING, HEATING, "等处于制热状态，请切换模式后，再切换开关"],
};

/** Returns why a unit can't be switched on or off now, `undefined` if it can. */
export const switchRefusal = (unit: VdeviceRecord): string | undefined =>
  modeConflictText(unit, fullUnitStatus(unit)["slave_mode"], SWITCH_REFUSALS);
