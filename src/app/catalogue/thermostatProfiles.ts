import { DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";

/** Features of a thermostat that its control view needs. */
export interface ThermostatProfile {
  /** Returns the range of the target temperature in this mode. */
  range(model: unknown): readonly [lowest: number, highest: number];
  step: number;
  hasHumidity?: boolean;
  modes: readonly string[];
  speeds(model: unknown): readonly string[];
  /** Fields that every command must contain, even if they haven't changed. */
  tells: readonly string[];
  /** Fields of the command for another temperature. Defaults to `tells`. */
  tellsWarmer?: readonly string[];
  /** Returns additional changes when the user selects another mode. */
  withMode?(state: Fields, model: string): Fields;
  /** Protection from frost by a switch ("frostBelow": with an adjustable temperature), or from overheating. */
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

/** For thermostats that prevent condensation on cold walls: cooling has a higher minimum. */
const antiSweat: ThermostatProfile = {
  ...classic,
  range: (model) => (model === "heat" ? [18, 24] : [23, 28]),
  hasHumidity: true,
  modes: ["cold", "heat"],
  speeds: () => [],
  tells: COMMAND.filter((key) => key !== "rev_speed"),
  // 23 °C is valid in both modes.
  withMode: (state, model) => (model === state["model"] ? {} : { temperature: 23 }),
  protection: "frost",
};

const PROFILES: Record<string, ThermostatProfile> = {
  [DeviceType.TYPE_NETWORKING_THERMOSTAT]: classic,
  [DeviceType.TYPE_NETWORKING_THERMOSTAT_NEW]: {
    ...classic,
    range: () => [5, 30],
    step: 0.5,
    hasHumidity: true,
    // In the mode "fan" it has no automatic speed.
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

export const thermostatTypes = Object.keys(PROFILES);
export const thermostatProfile = (deviceType = ""): ThermostatProfile => PROFILES[deviceType] ?? classic;
