import { convertSnToType, DeviceType } from "#app/base/DeviceType";
import type { Fields } from "#app/base/records";
import type { Device } from "./Device";
import type { DeviceKind, DeviceKinds } from "./DeviceKind";
import { writtenValues } from "./writtenValues";

const LOCK = "smartLock_holis";

/** Whether the device is a converter with a door lock. */
export const isLock = ({ state }: Device): boolean => state.function["slaveDevice"] === LOCK;

export const isSiren = ({ record }: Device): boolean => convertSnToType(record.sn) === DeviceType.TYPE_ALARM;

/** How long the arm takes to turn a gas valve (ms). */
const VALVE_MS = 2500;

/** A power sequencer stores only the last command: switch all at the same time, or one after the other. */
const writeConverter = (device: Device, given: Fields): Fields => ({
  all_switch_on: undefined,
  all_switch_delay_on: undefined,
  ...writtenValues(device, given),
});

/** Gas concentration (ppm) at each alarm level. */
const DENSITIES: Record<string, string> = { no: "0", mild: "12", critical: "85" };

/** A self-check takes a short time. If gas leaks, the arm closes the valve. */
const gas: Pick<DeviceKind, "write" | "executionTime" | "nextChange" | "changeInterval"> = {
  write({ memory }, { sensor_check, ...given }) {
    if (sensor_check === "start") memory["isChecking"] = true;
    const density = DENSITIES[given["alarm"]];
    return { ...(density && { density }), ...given, ...(sensor_check === "start" && { sen_status: "init" }) };
  },
  executionTime: ({ robot_status }) => (robot_status === undefined ? 0 : VALVE_MS),
  nextChange({ memory, state: { function: now } }) {
    const isLeaking = now["alarm"] !== "no" && now["robot_status"] === "on";
    const changes = { ...(memory["isChecking"] && { sen_status: "ok" }), ...(isLeaking && { robot_status: "off" }) };
    memory["isChecking"] = false;
    return Object.keys(changes).length > 0 ? changes : undefined;
  },
  changeInterval: VALVE_MS,
};

/** Alarms, and the devices behind a PLC converter, by type name. */
export const alarms = {
  smoke: {
    typeName: "烟雾报警器",
    wifi: "SMOKESEN",
    function: { trig: false, fault: false, anti_tamper: false, low_battery: false, rssi: -52 },
    alarmCause: ({ trig }) => trig && "烟雾告警",
  },
  gas: {
    typeName: "燃气报警器",
    wifi: "GASSEN",
    function: { density: "0", sen_status: "ok", robot_status: "on", alarm: "no" },
    alarmCause: ({ alarm }) => alarm !== "no" && "燃气泄漏",
    ...gas,
  },
  water: {
    typeName: "水浸传感器",
    wifi: "WATERSEN",
    function: { water_logging: false, low_battery: false, voltage: 2960, rssi: -71 },
    alarmCause: ({ water_logging }) => water_logging && "水浸告警",
  },
  sosButton: {
    typeName: "紧急按钮",
    wifi: "SOSSEN",
    function: { sos: false, low_battery: false, voltage: 2987, rssi: -64 },
    alarmCause: ({ sos }) => sos && "紧急告警",
  },
  alarm: {
    typeName: "报警器",
    function: { switch_ch1: false },
    onOffCommand: (isOn) => ({ switch_ch1: isOn }),
  },
  plcConverter: {
    typeName: "门锁转换器",
    function: {},
    variants: [
      {
        name: "智能门锁",
        state: {
          slaveDevice: LOCK,
          lock_addr: "0000A1B2",
          unlocking: false,
          user_no: "3",
          user_no_list: [
            { user_no: "1", user_no_alias: "爸爸" },
            { user_no: "2", user_no_alias: "妈妈" },
            { user_no: "3" },
          ],
        },
      },
      { name: "可视门口机", state: { slaveDevice: "fermax_monitor7" } },
      { name: "电源时序器", state: { slaveDevice: "sequence_power_u930s", all_switch_on: false } },
    ],
    write: writeConverter,
    // An unlocked door locks itself again.
    nextChange: ({ state }) => (state.function["unlocking"] ? { unlocking: false } : undefined),
    changeInterval: 5000,
    onOffCommand: (isOn) => ({ all_switch_on: isOn }),
  },
} satisfies DeviceKinds;
