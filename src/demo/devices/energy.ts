import type { Fields } from "../../app/base/records";
import { channels } from "./channels";
import type { DeviceKind } from "./DeviceKind";

const turn = (isOn: boolean) => ({ switch_ch1: isOn });
const readings = { voltage: 229.6, current: 1.31, power: 0.301, electricity: 128.4, over_protected: true };
const limits = { over_voltage: 264, under_voltage: 176, over_current: 32, over_power: 7.04 };

/** A socket tells its readings as texts. */
const socketState = (isOn: boolean, power: string): Fields => ({
  switch_ch1: isOn,
  voltage: "231.200",
  current: isOn ? "0.420" : "0.000",
  power: isOn ? power : "0.000",
  electricity: "36.250",
  timestamp: "2027-01-01 08:00:00",
});

const airConditioner = channels(["空调", "V_TYPE_AIR_INFRARED"]).map((remote) => ({ ...remote, controlType: 1 }));

/** Sockets and meters, by type name. */
export const energy = {
  socketWiFi10A: { typeName: "WiFi插座10A", wifi: "WIFIPLUG", function: socketState(true, "96.800"), turn },
  socketWiFi16A: {
    typeName: "WiFi插座16A",
    wifi: "WIFIPLUG",
    function: socketState(true, "812.500"),
    channels: airConditioner,
    turn,
  },
  socketBle10A: { typeName: "蓝牙插座10A", record: { channel: "ble" }, function: socketState(false, ""), turn },
  socketBle16A: {
    typeName: "蓝牙插座16A",
    record: { channel: "ble" },
    function: socketState(true, "640.000"),
    channels: airConditioner,
    turn,
  },
  powerMonitor: {
    typeName: "电力监测器",
    function: { switch_ch1: true, ...readings },
    configuration: limits,
    turn,
  },
  guidewayAmmeter: {
    typeName: "导轨电表",
    function: { switch_ch1: true, ...readings, electricity: 2046.7 },
    configuration: limits,
    turn,
  },
  meterCollector: { typeName: "电表采集器", function: {} },
} satisfies Record<string, DeviceKind>;
