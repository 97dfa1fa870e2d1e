import { afterEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { callHook } from "../callHook";
import { elecfloorHeatingTemControlPanelObj, vheatingCentralizedControllerObj } from "./floorHeating";
import { natherNewWindControllerL2EObj, natherNewWindControllerObj, sinoclanNewWindControllerObj } from "./freshAir";
import { fanCoilObj, networkingThermostatAntiSweat_A_Obj, networkingThermostatObj } from "./thermostats";
import { vVRVObj } from "./vrvUnit";

const publish = vi.hoisted(() => vi.fn());
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: publish }));

afterEach(() => {
  publish.mockClear();
  AppData.vDeviceMap.clear();
});

test.each<[string, AttachInfo, Fields, text: string, isOn?: boolean]>([
  ["a new thermostat", networkingThermostatObj, {}, "制冷|自动|35℃"],
  [
    "a thermostat at 22.5℃",
    networkingThermostatObj,
    { model: "heat", rev_speed: "low", temperature: 22.5 },
    "制热|低速|22.5℃",
  ],
  [
    "a thermostat without values",
    networkingThermostatObj,
    { model: "", rev_speed: "", temperature: "" },
    "制冷|中速|25℃",
  ],
  ["a fan coil that is off", fanCoilObj, { power_on: false, model: "auxi", rev_speed: "off" }, "电辅|关|35℃", false],
  ["a thermostat without a fan", networkingThermostatAntiSweat_A_Obj, { rev_speed: "high" }, "制冷|25℃"],
  ["floor heating without a temperature", elecfloorHeatingTemControlPanelObj, { temperature: 0 }, "25℃"],
  ["a new fresh air unit", natherNewWindControllerObj, {}, "手动|关|20℃"],
  [
    "a fresh air unit with a schedule",
    natherNewWindControllerObj,
    { model: "time_interval_model", temperature: 0 },
    "时段|关|0℃",
  ],
  ["a new L2E", natherNewWindControllerL2EObj, {}, "手动|20℃"],
  ["an L2E that is off", natherNewWindControllerL2EObj, { mode: "power_off", temperature: 215 }, "关|21.5℃", false],
  ["an L2E without values", natherNewWindControllerL2EObj, { mode: "", temperature: "" }, "手动|25℃"],
  ["a new Soniclean unit", sinoclanNewWindControllerObj, {}, "自动|0档", false],
  [
    "a Soniclean unit that sends numbers as strings",
    sinoclanNewWindControllerObj,
    { machine_state: "4", run_mode_state: "0" },
    "手动|0档",
    false,
  ],
])("the card shows the state of %s", (_name, info, state, text, isOn = true) => {
  const reported = { ...info.defaultStateInfo!.defaultFunctionJson!(), ...state };
  expect([info.switchStateString!(reported), info.onOffState!(reported)]).toEqual([text, isOn]);
});

test("the label of an action includes its level or temperature", () => {
  const label = (info: AttachInfo, action: Fields) => info.scene.actionObject!(action)?.message;
  expect(label(elecfloorHeatingTemControlPanelObj, { power_on: false, temperature: 28 })).toBe("关    28℃");
  expect(label(elecfloorHeatingTemControlPanelObj, { power_on: false, temperature: "" })).toBe("关");
  expect(label(sinoclanNewWindControllerObj, { power_on: true, wind_size: 0 })).toBe("开    0档");
  expect(label(sinoclanNewWindControllerObj, { power_on: true })).toBe("开");

  const press = sinoclanNewWindControllerObj.scene.jsonAccordState!;
  const off = press("off", { type: 12, power_on: true, wind_size: 3 });
  expect(off).toEqual({ type: 12, power_on: false, wind_size: 0 });
  expect(press("on", off)).toEqual({ type: 12, power_on: true, wind_size: 0 });
});

test("the action of a floor heating zone can be changed even if the cloud has stored it without `ch`", () => {
  const { jsonDefault, jsonAccordState, actionObject } = vheatingCentralizedControllerObj.scene;
  expect(jsonAccordState!("on", jsonDefault!({ channel: 2 }))).toEqual({
    type: 0,
    ch: 2,
    switch_ch2: true,
    switch_ch: true,
  });
  const off = jsonAccordState!("off", { switch_ch2: true, switch_ch: true }, { channel: 2 });
  expect(off).toEqual({ switch_ch2: false, switch_ch: false });
  expect(actionObject!(off)).toEqual({ message: "关", state: "off", selectedIndex: 1 });
});

/** An indoor unit. Without a mode it is missing in its master's report. */
type Unit = [outdoorAddr: number, mode?: string, isOn?: boolean];

/** Creates a master with these indoor units. The first has the address 1 and the name 空调1. */
function vrv(...units: Unit[]): VdeviceRecord[] {
  const slave_status = units.flatMap(([slave_outdoor_addr, slave_mode, slave_switch], index) =>
    slave_mode
      ? [
          {
            slave_addr: index + 1,
            slave_outdoor_addr,
            slave_switch,
            slave_mode,
            slave_speed: "low",
            slave_temperature: 26,
          },
        ]
      : [],
  );
  const master: DeviceRecord = {
    deviceKey: "M",
    gatewayDeviceKey: "G",
    deviceType: DeviceType.TYPE_VRV_AIR_DEVICE,
    stateInfo: JSON.stringify({ function: { slave_status } }),
  };
  return units.map(([outdoorAddr], index) => {
    const channel = String(index + 1);
    const unit = { vdeviceId: channel, masterDeviceKey: "M", alias: `空调${channel}`, channel, outdoorAddr };
    const record = { ...unit, attachInfo: vVRVObj, deviceInfo: master };
    AppData.vDeviceMap.set(channel, record);
    return record;
  });
}

function turn(unit: VdeviceRecord, isOn: boolean): string | undefined {
  const fail = vi.fn();
  vVRVObj.speech.onOff!(unit, isOn, vi.fn(), fail);
  expect(publish).toHaveBeenCalledTimes(fail.mock.calls.length ? 0 : 1);
  return fail.mock.lastCall?.[0];
}

const COLD = "处于制冷状态，请切换模式后，再切换开关";
const HEAT = "处于制热状态，请切换模式后，再切换开关";

test.each<[string, refusal: string | undefined, ...Unit[]]>([
  ["one unit cools", `空调2${COLD}`, [0, "heat", false], [0, "cold", true]],
  ["two heat", `空调2和空调3${HEAT}`, [0, "cold", true], [0, "heat", true], [0, "heat", true]],
  ["three cool", `空调2和空调3等${COLD}`, [0, "heat"], [0, "cold", true], [0, "cold", true], [0, "cold", true]],
  ["the unit itself cools", undefined, [0, "cold", true], [0, "cold", true]],
  ["the unit only ventilates", undefined, [0, "wind", false], [0, "cold", true], [0, "heat", true]],
  ["the others are off, or on another outdoor unit", undefined, [0, "heat"], [0, "cold", false], [1, "cold", true]],
])("switches a VRV unit unless the mode of other units conflicts: %s", (_name, refusal, ...units) => {
  const [unit] = vrv(...units);
  expect(turn(unit, true)).toBe(refusal);
  publish.mockClear();
  expect(turn(unit, false)).toBe(refusal);
});

test("units of another master never conflict, even with the same outdoor address", () => {
  const [unit, foreign] = vrv([0, "heat"], [0, "cold", true]);
  foreign.masterDeviceKey = "N";
  expect(turn(unit, true)).toBeUndefined();
});

test("identifies a VRV unit by both addresses, and sends its whole status to switch it", () => {
  const [, cooling, silent] = vrv([1, "heat", false], [2, "cold", false], [2]);
  const commandFor = (unit: VdeviceRecord) => {
    publish.mockClear();
    turn(unit, true);
    expect(publish.mock.lastCall?.slice(0, 3)).toEqual(["G", "M", "write"]);
    return publish.mock.lastCall?.[3];
  };
  const address = { slave_addr: 2, slave_outdoor_addr: 2, slave_switch: true, slave_speed: "low" };
  expect(commandFor(cooling)).toEqual({
    slave_status: [{ ...address, slave_mode: "cold", slave_temperature: 26 }],
  });
  expect(commandFor(silent)).toEqual({
    slave_status: [{ ...address, slave_addr: 3, slave_mode: "wind", slave_temperature: 25 }],
  });
  expect([cooling, silent].map((unit) => callHook(unit, "switchStateString"))).toEqual(["制冷|低速|26℃", "关"]);
  expect(callHook({ ...cooling, outdoorAddr: 1 }, "switchStateString")).toBe("关");
  expect(vVRVObj.touchControl.getDeviceInfo(cooling)).toEqual({
    button_type: 6,
    selectedDevice: { button_deviceKey: "M", button_channel: "2", button_channel_2: 2 },
  });
});
