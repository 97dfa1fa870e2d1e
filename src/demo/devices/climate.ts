import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { VdeviceType } from "#app/base/VdeviceType";
import type { Device } from "./Device";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";
import { listedKeys } from "./touchKeys";
import { writtenValues } from "./writtenValues";

const powerCommand = (isOn: boolean) => ({ power_on: isOn });

/** Change of the room temperature per report (℃). */
const STEP = 0.5;

/** Direction in which each mode changes the temperature. Other modes don't change it. */
const DIRECTIONS: Record<string, number> = { heat: 1, auxi: 1, cold: -1 };

/** The state's fields with the current and the target temperature, and the direction in which the room can change. */
type Room = [current: string, desired: string, direction: number];

/** Rooms slowly approach their target temperature. */
const approachTarget = (roomsOf: (state: Fields) => Room[]): Pick<DeviceKind, "nextChange" | "changeInterval"> => ({
  nextChange({ state }) {
    const changes = roomsOf(state.function).flatMap(([current, desired, direction]) => {
      const now = Number.parseFloat(state.function[current]);
      const left = (Number.parseFloat(state.function[desired]) - now) * direction;
      return left > 0 ? [[current, now + Math.min(left, STEP) * direction]] : [];
    });
    return changes.length > 0 ? Object.fromEntries(changes) : undefined;
  },
  changeInterval: 3000,
});

const thermostat = (typeName: string, state: Fields): DeviceKind => ({
  typeName,
  function: {
    power_on: true,
    current_temp: 25,
    model: "cold",
    low_temp_enable: false,
    low_temp: 8,
    lock_panel: false,
    ...state,
  },
  onOffCommand: powerCommand,
  ...approachTarget(({ power_on, model }) => (power_on ? [["current_temp", "temperature", DIRECTIONS[model]]] : [])),
});

/** Reports under other field names, with reversed mode numbers. Any command but `auto_clean` ends the cleaning. */
function writeSelfCleaning({ state }: Device, given: Fields): Fields {
  const { power_on = state.function["power_on"], auto_clean, run_mode, wind_size } = given;
  const running = power_on ? 2 : 4;
  return {
    power_on,
    machine_state: auto_clean ? 3 : running,
    auto_clean_state: auto_clean ? 3 : 2,
    ...(run_mode !== undefined && { run_mode_state: run_mode === 0 ? 1 : 0 }),
    ...(wind_size !== undefined && { wind_size_state: wind_size }),
  };
}

const isSameUnit = (a: Fields, b: Fields): boolean =>
  ["slave_addr", "slave_outdoor_addr"].every((address) => sameId(a[address], b[address]));

const NEW_UNIT = { slave_switch: false, slave_mode: "wind", slave_speed: "low", slave_temperature: 25 };

/** Reports only the indoor units in the command, with all their fields. Units added later start as `NEW_UNIT`. */
function writeUnits({ state }: Device, given: Fields): Fields {
  const units = recordsIn(state.function["slave_status"]);
  const named = recordsIn(given["slave_status"]);
  return {
    slave_status: named.map((entry) => ({ ...NEW_UNIT, ...units.find((unit) => isSameUnit(unit, entry)), ...entry })),
  };
}

function mergeUnits(state: Fields, changes: Fields): Fields {
  const changed = recordsIn(changes["slave_status"]);
  const units = recordsIn(state["slave_status"]);
  const known = units.map((unit) => changed.findLast((entry) => isSameUnit(entry, unit)) ?? unit);
  const added = changed.filter((entry) => !units.some((unit) => isSameUnit(unit, entry)));
  return { ...state, slave_status: [...known, ...added] };
}

type Unit = [alias: string, outdoorAddr: number, isOn: boolean, mode: string, speed: string, temperature: number];

/** The units of one outdoor unit either cool or heat: the app doesn't switch on a unit in a conflicting mode. */
const vrv = (typeName: string, ...units: Unit[]): DeviceKind => ({
  typeName,
  function: {
    slave_status: units.map(([, outdoorAddr, isOn, mode, speed, temperature], index) => ({
      slave_addr: index + 1,
      slave_outdoor_addr: outdoorAddr,
      slave_switch: isOn,
      slave_mode: mode,
      slave_speed: speed,
      slave_temperature: temperature,
    })),
  },
  channels: units.map(([alias, outdoorAddr]) => ({ alias, outdoorAddr, type: Number(VdeviceType.V_TYPE_VRVAIR) })),
  write: writeUnits,
  mergeFunction: mergeUnits,
  onOffCommand: (isOn, channel, outdoorAddr) => ({
    slave_status: [{ slave_addr: channel, slave_outdoor_addr: Number(outdoorAddr), slave_switch: isOn }],
  }),
});

type Zone = [alias: string, isOn: boolean, target: number, current: number];

/** Zones of one floor heating controller, each a virtual device. */
const floorHeating = (typeName: string, ...zones: Zone[]): DeviceKind => ({
  typeName,
  function: {
    low_temp_enable: true,
    low_temp: 8,
    ...Object.fromEntries(
      zones.flatMap(([, isOn, target, current], index) => [
        [`switch_ch${index + 1}`, isOn],
        [`set_temp${index + 1}`, target],
        [`cur_temp${index + 1}`, current],
      ]),
    ),
  },
  channels: zones.map(([alias]) => ({ alias, type: Number(VdeviceType.V_TYPE_HEATING_CENTRALIZED_CONTROLLER) })),
  // Only the sender needs these two fields.
  write: (device, { channel: _channel, switch_ch: _isOn, ...given }) => writtenValues(device, given),
  onOffCommand: (isOn, channel) => ({ [`switch_ch${channel}`]: isOn }),
  ...approachTarget((state) =>
    zones.flatMap((_, index): Room[] =>
      state[`switch_ch${index + 1}`] ? [[`cur_temp${index + 1}`, `set_temp${index + 1}`, 1]] : [],
    ),
  ),
});

/** Devices for heating, cooling and ventilation, by type name. */
export const climate = {
  networkingThermostat: thermostat("联网温控器", { temperature: 24, current_temp: 24, rev_speed: "low" }),
  networkingThermostatNew: thermostat("新款联网温控器", {
    temperature: 22.5,
    current_temp: 24,
    model: "heat",
    rev_speed: "auto",
    humidness: 48,
  }),
  networkingThermostatB: thermostat("联网温控器B", {
    power_on: false,
    temperature: 26,
    model: "fan",
    rev_speed: "middle",
    humidness: 52,
  }),
  fanCoil: thermostat("风机盘管", { temperature: 25, rev_speed: "high" }),
  networkingThermostatAntiSweat_A: thermostat("防凝露温控器A", { temperature: 26, humidness: 61 }),
  networkingThermostatAntiSweat_C: thermostat("防凝露温控器C", {
    power_on: false,
    temperature: 21,
    current_temp: 19,
    model: "heat",
    humidness: 45,
  }),
  elecfloorHeatingTemControlPanel: {
    typeName: "电地暖温控面板",
    function: {
      power_on: true,
      temperature: 23,
      current_temp: 23,
      humidness: 42,
      high_temperature_protect_temp: 55,
      lock_panel: false,
    },
    onOffCommand: powerCommand,
    ...approachTarget(({ power_on }) => (power_on ? [["current_temp", "temperature", 1]] : [])),
  },
  natherNewWindController: {
    typeName: "新风控制器",
    function: {
      power_on: true,
      fan_speed: "middle",
      model: "time_interval_model",
      lock_panel: false,
      temperature: 23,
      temp_sensor_fault: 0,
      filter_work_time: 46,
    },
    // Clearing is a command, not a setting.
    configure: ({ clear_filter_work_time: isCleared, ...configuration }) => ({
      configuration,
      ...(isCleared === true && { function: { filter_work_time: 0 } }),
    }),
    onOffCommand: powerCommand,
  },
  natherNewWindControllerL2E: {
    typeName: "双风机新风控制器",
    function: {
      mode: "power_on_auto",
      supply_fan_speed: "middle",
      exhaust_fan_speed: "low",
      temperature: 235,
      filter_work_time: 125,
    },
    onOffCommand: (isOn) => ({ mode: isOn ? "power_on_manual" : "power_off" }),
  },
  sinocleanNewWindController: {
    typeName: "自洁新风机",
    function: {
      power_on: true,
      machine_state: 2,
      run_mode_state: 0,
      wind_size_state: 3,
      heat_state: 0,
      auto_clean_state: 7,
    },
    write: writeSelfCleaning,
    onOffCommand: powerCommand,
  },
  floorHeatingCentralizedController: floorHeating(
    "地暖集中控制器",
    ["客厅地暖", true, 22, 22],
    ["餐厅地暖", true, 21, 21.5],
    ["主卧地暖", false, 20, 19],
    ["次卧地暖", false, 18, 18],
    ["书房地暖", true, 21, 21],
    ["浴室地暖", true, 25, 25],
  ),
  floorHeatingTemControlPanel: { typeName: "地暖温控面板", function: {}, ...listedKeys },
  VRVAirDevice: vrv(
    "多联机网关",
    ["客厅空调", 1, true, "cold", "middle", 25],
    ["餐厅空调", 1, false, "cold", "low", 26],
    ["主卧空调", 2, true, "heat", "low", 22],
  ),
  CommonVrvConditionController: vrv(
    "通用多联机控制器",
    ["书房空调", 1, false, "dry", "low", 24],
    ["影音室空调", 1, true, "cold", "high", 23],
  ),
} satisfies DeviceKinds;
