import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";

/** What a thermostat can be told, where its control view asks for it. */
export interface ThermostatProfile {
  /** The lowest and the highest wish that can be set in this mode. */
  range(model: unknown): readonly [lowest: number, highest: number];
  step: number;
  hasHumidity?: boolean;
  modes: readonly string[];
  speeds(model: unknown): readonly string[];
  /** What a command tells along with what it changes. */
  tells: readonly string[];
  /** The same for another temperature, where that is less. */
  tellsWarmer?: readonly string[];
  /** What another mode changes as well. */
  withMode?(state: Fields, model: string): Fields;
  /** From frost, by a switch, and on some kinds with a temperature of its own; or from overheating. */
  protection: "frost" | "frostBelow" | "heat";
  hasProgram?: boolean;
}

const COMMAND = ["power_on", "temperature", "rev_speed", "model", "lock_panel"];
const SPEEDS = ["high", "middle", "low", "auto"];

const classic: ThermostatProfile = {
  range: () => [5, 35],
  step: 1,
  modes: ["cold", "heat", "fan"],
  speeds: () => SPEEDS,
  tells: COMMAND,
  protection: "frostBelow",
};

/** They keep cold walls from sweating, so cooling stops early. */
const antiSweat: ThermostatProfile = {
  ...classic,
  range: (model) => (model === "heat" ? [18, 24] : [23, 28]),
  hasHumidity: true,
  modes: ["cold", "heat"],
  speeds: () => [],
  tells: COMMAND.filter((key) => key !== "rev_speed"),
  // It lies in both ranges.
  withMode: (state, model) => (model === state["model"] ? {} : { temperature: 23 }),
  protection: "frost",
};

const FORMS: Record<string, ThermostatProfile> = {
  [DeviceType.TYPE_NETWORKING_THERMOSTAT]: classic,
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW]: {
    ...classic,
    range: () => [5, 30],
    step: 0.5,
    hasHumidity: true,
    // Its fan doesn't find its speed by itself while it only airs.
    speeds: (model) => (model === "fan" ? SPEEDS.slice(0, 3) : SPEEDS),
    withMode: (state, model) => (model === "fan" && state["rev_speed"] === "auto" ? { rev_speed: "low" } : {}),
    protection: "frost",
  },
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_B]: {
    ...classic,
    range: () => [16, 30],
    hasHumidity: true,
    protection: "frost",
    hasProgram: true,
  },
  [DeviceType.TYPE_FAN_COIL]: { ...classic, modes: [...classic.modes, "auxi"] },
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_ANTISWEAT_A]: antiSweat,
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_ANTISWEAT_C]: antiSweat,
  [DeviceType.TYPE_ELEC_FLOOR_HEATING_TEMP_CONTROL_PANEL]: {
    ...classic,
    hasHumidity: true,
    modes: [],
    speeds: () => [],
    tellsWarmer: ["power_on", "temperature", "lock_panel"],
    protection: "heat",
    hasProgram: true,
  },
};

export const thermostatTypes = Object.keys(FORMS);
export const thermostatProfile = (deviceType = ""): ThermostatProfile => FORMS[deviceType] ?? classic;
