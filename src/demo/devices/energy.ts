import type { Fields } from "#app/base/records";
import { localTime } from "../clock/localTime";
import type { Device } from "./Device";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";
import type { ElectricalLoad } from "./ElectricalLoad";
import type { UsageProfileName } from "./energyUse";
import { writtenValues } from "./writtenValues";

const MINUTE = 60_000;

const switchFieldCommand = (isOn: boolean) => ({ switch_ch1: isOn });

/** Switches and measures one load. Reports the readings for as long as a user may be viewing them. */
const metering = (usageProfile: UsageProfileName, measure: (load: ElectricalLoad) => Fields) =>
  ({
    usageProfile,
    measure,
    write(device, given) {
      const changes = writtenValues(device, given);
      const load = device.load!;
      if ("switch_ch1" in changes) load.setOn(changes["switch_ch1"] === true);
      return { ...changes, ...measure(load) };
    },
    nextChange: ({ load }) => (load!.isWatched ? measure(load!) : undefined),
    changeInterval: 5000,
    onOffCommand: switchFieldCommand,
  }) satisfies Partial<DeviceKind>;

/** Readings of a socket, as strings. */
function socketReading(load: ElectricalLoad, moment = Date.now()): Fields {
  const texts = Object.entries(load.readingsAt(moment)).map(([name, value]) => [name, value.toFixed(3)]);
  return { ...Object.fromEntries(texts), timestamp: localTime(moment) };
}

/** Automatic reports contain a list of readings, of which only the last is stored. */
const wifiSocket = (typeName: string, isOn: boolean, usageProfile: UsageProfileName): DeviceKind => ({
  ...metering(usageProfile, socketReading),
  typeName,
  wifi: "WIFIPLUG",
  function: switchFieldCommand(isOn),
  nextChange: ({ load }) => (load!.isWatched ? { minuteFreezeData: [socketReading(load!)] } : undefined),
  mergeFunction: (state, { minuteFreezeData = [], ...changes }) => ({
    ...state,
    ...changes,
    ...minuteFreezeData.at(-1),
  }),
});

/** Reports only the list, with one reading per minute. */
const bleSocket = (typeName: string, isOn: boolean, usageProfile: UsageProfileName): DeviceKind => ({
  ...metering(usageProfile, (load) => ({
    minuteFreezeData: [2, 1, 0].map((ago) => socketReading(load, Date.now() - ago * MINUTE)),
  })),
  typeName,
  record: { channel: "ble" },
  function: switchFieldCommand(isOn),
});

/** Readings of a meter. */
export function measuredValues(load: ElectricalLoad) {
  const { electricity, ...now } = load.readingsAt();
  return { ...now, electricity: Number(electricity.toFixed(2)) };
}

/** Whether a reading is outside the limits that the user has set. There is no power limit if it is 0. */
function isOutsideLimits({ function: now, configuration }: Device["state"]): boolean {
  const { over_voltage, under_voltage, over_power } = configuration;
  const isWrong = now["voltage"] > over_voltage || now["voltage"] < under_voltage;
  return now["switch_ch1"] && now["over_protected"] && (isWrong || (over_power > 0 && now["power"] > over_power));
}

/** Switches off the load if a reading is outside the limits. */
function monitor(typeName: string, usageProfile: UsageProfileName): DeviceKind {
  const meter = metering(usageProfile, measuredValues);
  return {
    ...meter,
    typeName,
    function: { switch_ch1: true, over_protected: true },
    configuration: { over_voltage: 264, under_voltage: 176, over_current: 32, over_power: 7.04 },
    nextChange: (device) =>
      isOutsideLimits(device.state) ? meter.write(device, switchFieldCommand(false)) : meter.nextChange(device),
  };
}

/** Sockets and meters, by type name. */
export const energy = {
  socketWiFi10A: wifiSocket("WiFi插座10A", true, "desk"),
  socketWiFi16A: wifiSocket("WiFi插座16A", true, "airConditioner"),
  socketBle10A: bleSocket("蓝牙插座10A", false, "desk"),
  socketBle16A: bleSocket("蓝牙插座16A", true, "airConditioner"),
  powerMonitor: monitor("电力监测器", "kitchen"),
  // "All off" must not disconnect the whole house.
  guidewayAmmeter: { ...monitor("导轨电表", "home"), onOffCommand: undefined },
  meterCollector: { typeName: "电表采集器", function: {} },
} satisfies DeviceKinds;
