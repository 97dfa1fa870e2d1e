import { afterEach, expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { AppData } from "#app/model/AppData";
import { addAttachInfo, callHook } from "../DataConvertCenter";
import {
  doorObj,
  dooyaCurtainObj,
  doubleCurtainObj,
  hangerObj,
  singleTrackCurtainObj,
  specialpencloseCurtainObj,
} from "./curtains";
import { gatewayFourInchObj } from "./gateways";

const publish = vi.hoisted(() => vi.fn());
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: publish }));
afterEach(() => AppData.gatewayMap.clear());

const SN = {
  single: "31711040001",
  dooya: "31711040004",
  rolling: "31711120102",
  special: "31711040005",
  contact: "31711040011",
  openClose: "32011120101",
  double: "31711040101",
  door: "31711050010",
};

function device(name: keyof typeof SN, state: Fields = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ function: state });
  const record = { deviceKey: "D", gatewayDeviceKey: "G", sn: SN[name], stateInfo };
  addAttachInfo(record);
  return record;
}

const operated = (operation: string, rollingCurtain?: unknown) => ({
  curtain_ch1_operation: operation,
  curtain_operation: operation,
  rollingCurtain,
});

test.each<[keyof typeof SN, Fields, isOn: boolean, text: string, picture: string]>([
  ["single", {}, false, "关", "d_off_curtain"],
  ["single", operated("stop", "7"), true, "暂停", "d_stop_curtain_banma"],
  ["single", operated("on", 3), true, "开", "d_on_push_win"],
  ["single", operated("on", "4"), true, "下降", "d_on_hanger"],
  ["single", operated("off", "4"), false, "上升", "d_on_hanger"],
  ["single", operated("off", 12), false, "关", "d_off_curtain"],
  ["dooya", { curtain_percent: 40 }, true, "暂停|开度40%", "d_stop_curtain"],
  ["dooya", { curtain_percent: "", rollingCurtain: 1 }, false, "关|开度0%", "d_off_shutters"],
  ["dooya", operated("off", "6"), false, "关", "d_off_curtain_fengchao"],
  ["rolling", {}, true, "开|开度100%", "d_on_shutters"],
  ["rolling", { curtain_percent: 255 }, true, "暂停", "d_on_shutters"],
  ["special", { curtain_percent: 255, rollingCurtain: "1" }, true, "暂停", "d_on_shutters"],
  ["contact", operated("on", "9"), true, "开", "d_on_largedoor"],
  ["openClose", {}, false, "关|开度0%", "d_off_curtain"],
  ["openClose", { current_percent: 100, curtain_percent: 0 }, true, "开|开度100%", "d_on_curtain"],
  ["double", { curtain_ch1_operation: "off", curtain_ch2_operation: "stop" }, true, "关|暂停", "d_on_curtain"],
  ["double", { curtain_ch1_operation: "off", curtain_ch2_operation: "off" }, false, "关|关", "d_off_curtain"],
  ["door", operated("off"), false, "关", "d_off_largrdoor"],
])("returns the card of a %s curtain in the state %j", (name, state, isOn, text, picture) => {
  const record = device(name, state);
  const hooks = ["onOffState", "switchStateString", "icon"] as const;
  expect(hooks.map((hook) => callHook(record, hook))).toEqual([isOn, text, picture]);
});

test.each<[keyof typeof SN, Fields, command: Fields]>([
  ["single", {}, { curtain_ch1_operation: "off", curtain_ch1_time: 60 }],
  ["rolling", {}, { curtain_percent: 0 }],
  ["rolling", { rollingCurtain: "2" }, { curtain_operation: "off" }],
  ["openClose", {}, { curtain_percent: 0 }],
  [
    "double",
    {},
    { curtain_ch1_operation: "off", curtain_ch1_time: 60, curtain_ch2_operation: "off", curtain_ch2_time: 60 },
  ],
])("a tap on the card closes a %s curtain in the state %j", (name, state, command) => {
  const record = device(name, state);
  record.attachInfo!.speech.onOff!(record, false, vi.fn(), vi.fn());
  expect(publish.mock.lastCall?.slice(0, 4)).toEqual(["G", "D", "write", command]);
});

test("creates and labels the scene actions of curtains", () => {
  const { jsonAccordState, actionObject } = dooyaCurtainObj.scene;
  const closed = { type: 8, curtain_percent: 0 };
  expect(jsonAccordState!("off", { type: 8, curtain_operation: "stop" })).toEqual(closed);
  expect(actionObject!(closed)).toEqual({ message: "开度: 0%", state: "off", selectedIndex: 1 });
  expect(actionObject!({ curtain_percent: 30 })).toEqual({ message: "开度: 30%", state: "on", selectedIndex: 0 });
  expect(actionObject!({ curtain_operation: "stop" })).toEqual({ message: "暂停", selectedIndex: -1 });
  expect(actionObject!({})?.message).toBe("");

  const stop = { type: 3, curtain_ch1_operation: "stop", curtain_ch1_time: 60 };
  expect(singleTrackCurtainObj.scene.jsonAccordAlert!(undefined, 1, 2)).toEqual(stop);
  expect(hangerObj.scene.actionObject!(hangerObj.scene.jsonDefault!({}))).toEqual({
    message: "下降",
    selectedIndex: 0,
  });

  const both = (one: string, two: string) =>
    doubleCurtainObj.scene.actionObject!({ curtain_ch1_operation: one, curtain_ch2_operation: two });
  expect(both("on", "stop")).toEqual({ message: "1路开 2路暂停", selectedIndex: -1 });
  expect(both("stop", "stop")).toEqual({ message: "暂停", selectedIndex: -1 });
});

test("a large door can trigger a security zone when it opens, when it closes, or both", () => {
  const label = (...states: string[]) =>
    doorObj.defence.sensorObject!(states.map((state) => ({ curtain_ch1_operation: state }))).message;
  expect([label("on"), label("off"), label("on", "off")]).toEqual(["门开", "门关", "门开或门关"]);
});

test("panel buttons show the kind of curtain, and have another type for single motors behind a four-inch gateway", () => {
  const bind = (record: DeviceRecord) => record.attachInfo!.touchControl.getDeviceInfo(record);
  const key = { button_deviceKey: "D", button_channel: 1 };
  const honeycomb = device("special", { rollingCurtain: "6" });
  const bound = { selectedDevice: { ...key, icon_id: 6 }, button_subtype: 6 };
  expect(bind(honeycomb)).toEqual({ button_type: 4, ...bound });
  AppData.gatewayMap.set("G", { deviceKey: "G", attachInfo: gatewayFourInchObj });
  expect(bind(honeycomb)).toEqual({ button_type: 5, ...bound });
  expect(bind(device("single"))).toMatchObject({ button_type: 4, button_subtype: 1 });
  expect(bind(device("openClose"))).toEqual({ button_type: 18, selectedDevice: key });

  const { LCD } = specialpencloseCurtainObj;
  expect([LCD!.screenType("new"), LCD!.screenType("old"), doubleCurtainObj.LCD!.screenType("new")]).toEqual([5, 3, 3]);
});
