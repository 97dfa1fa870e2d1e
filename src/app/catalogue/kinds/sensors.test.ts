import { expect, test, vi } from "vitest";
import type { DeviceRecord, Fields } from "#app/base/records";
import { addAttachInfo } from "../attachDevice";
import { callHook } from "../callHook";

vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: vi.fn() }));

const SN = {
  smoke: "32021020004",
  gas: "32021050003",
  water: "32021150001",
  sos: "32021040002",
  lock: "32014040001",
  climate: "32021100002",
  infrared: "32021010001",
  infraredAlarm: "32021010013",
  mexudor: "32021110005",
  detector: "32021110003",
};

function device(kind: keyof typeof SN, state: Fields = {}, configuration: Fields = {}): DeviceRecord {
  const stateInfo = JSON.stringify({ function: state, configuration });
  const record = { deviceKey: "D", sn: SN[kind], stateInfo };
  addAttachInfo(record);
  return record;
}

test.each<[kind: keyof typeof SN, text: string, state?: Fields, configuration?: Fields]>([
  ["smoke", "在线"],
  ["smoke", "烟雾告警", { trig: true, fault: true, anti_tamper: true, low_battery: true }],
  ["smoke", "有故障", { trig: false, fault: true, anti_tamper: true }],
  ["smoke", "防拆告警", { anti_tamper: true, low_battery: true }],
  ["gas", "在线", { sen_status: "ok", alarm: "no" }],
  ["gas", "异常", { sen_status: "err", alarm: 0 }],
  ["gas", "初始化", { sen_status: "init" }],
  ["gas", "轻度泄漏", { sen_status: "err", alarm: "mild" }],
  ["gas", "重度泄漏", { sen_status: "ok", alarm: 2 }],
  ["water", "水浸告警", { water_logging: true, low_battery: true }],
  ["sos", "紧急告警", { sos: true, low_battery: true }],
  ["sos", "低电通知", { sos: false, low_battery: true }],
  ["climate", "20.5℃|23.5%RH"],
  ["climate", "25℃|40%RH", { temperature: "", humidness: 40 }],
  ["climate", "0℃|30%RH", { temperature: 0, humidness: "" }],
  ["infrared", "不启用设备"],
  ["infrared", "设备联动", { model: "control" }],
  ["infrared", "无人", { model: "platform", people: false }],
  ["infraredAlarm", ""],
  ["infraredAlarm", "有人", { model: "platform" }],
  ["infraredAlarm", "无人", { people: false, illumination: 0 }, { report: "alarm" }],
  ["infraredAlarm", "无人|35Lux", { people: false, illumination: 35 }, { report: "gateway" }],
  ["infraredAlarm", "设备联动", { model: "platform" }, { report: "device" }],
  ["infraredAlarm", "", { model: "platform" }, { report: "noreport" }],
  ["mexudor", "有人", {}, { masterDevice: "D" }],
  ["mexudor", "从设备", {}, { masterDevice: "E" }],
  ["detector", "有人"],
  ["detector", "有人|0Lux", { illumination: 0 }],
])("the card of the kind %s shows %j for the state %j and the settings %j", (kind, text, state, configuration) => {
  expect(callHook(device(kind, state, configuration), "switchStateString")).toBe(text);
});

const users = {
  user_no_list: [
    { user_no: "1", user_no_alias: "爸爸" },
    { user_no: "2", user_no_alias: "妈妈" },
    { user_no: "5", user_no_alias: "" },
  ],
};

test.each<[kind: keyof typeof SN, category: string, trigger: Fields, message: string, state?: Fields]>([
  ["climate", "humidness", { max: 60 }, "≤ 60 %RH"],
  ["climate", "temperature", { min: 0 }, "≥ 0 ℃"],
  ["detector", "light", { min: 10, max: 200 }, "10 ~ 200 Lux"],
  ["detector", "light", {}, "未知"],
  ["detector", "people", { people: false }, "无人"],
  ["lock", "unknow", { enum: [2, 5] }, ""],
  ["lock", "unknow", { enum: [5, 2] }, "妈妈 5 ", users],
  ["lock", "unknow", { user_no_list: ["2", "5"] }, "妈妈 5 ", users],
])("for a device of the kind %s, labels the %s trigger %j as %j", (kind, category, trigger, message, state) => {
  const deviceModel = device(kind, state);
  const { triggerObject } = deviceModel.attachInfo!.deviceLink;
  expect(triggerObject!({ [category]: trigger }, { deviceModel }, category)?.message).toBe(message);
});
