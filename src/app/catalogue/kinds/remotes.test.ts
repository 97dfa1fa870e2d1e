import { beforeEach, expect, test, vi } from "vitest";
import type { ActionLabel } from "#app/base/attachInfo";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { setToastRenderer } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { sent } from "#app/testing/httpFake";
import { addVdeviceAttachInfo } from "../attachVdevice";

const publish = vi.hoisted(() => vi.fn());
vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/communication/command/Mqtt"), () => ({ publishWithResult: publish }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));

const outcomes: unknown[] = [];
const toasts: string[] = [];
setToastRenderer((text) => toasts.push(text));

beforeEach(() => {
  for (const list of [sent, outcomes, toasts]) list.length = 0;
  publish.mockClear();
  Object.assign(AppData, { token: "t", userId: 7 });
});

const remote = (type: number, own: Partial<VdeviceRecord> = {}): VdeviceRecord => {
  const record = { vdeviceId: 7, id: 8, masterDeviceKey: "M", channel: 1, type, ...own };
  addVdeviceAttachInfo(record);
  return record;
};

const turn = (record: VdeviceRecord, isOn: boolean) =>
  record.attachInfo!.speech.onOff!(
    record,
    isOn,
    () => outcomes.push("ok"),
    (text) => outcomes.push(text),
  );

const transponder = (configuration: Fields) => ({
  deviceInfo: { deviceKey: "M", gatewayDeviceKey: "G", stateInfo: JSON.stringify({ configuration }) },
});

test.each([
  { type: 3, isOn: true, key: 4127 },
  { type: 3, isOn: false, key: 4128 },
  { type: 36, isOn: false, key: 7001 },
  { type: 4, isOn: true, key: 257 },
  { type: 11, isOn: false, key: 258 },
  { type: 7, isOn: false, key: 517 },
  { type: 19, isOn: true, key: 1025 },
])("sends key code $key for remote type $type only if the IR blaster has learned it", ({ type, isOn, key }) => {
  const learned = transponder({ learnedList: [{ code: "0", keyList: [1, key] }] });
  turn(remote(type, learned), isOn);
  const command = { infrared_send_code: 0, infrared_send_key: key };
  expect(publish.mock.calls).toEqual([["G", "M", "write", command, expect.any(Function), expect.any(Function)]]);
  expect(outcomes).toEqual([]);

  const others = { code: "1", keyList: [key] };
  for (const learnedList of [undefined, [], [{ code: 0 }], [{ code: 0, keyList: [1] }, others]]) {
    turn(remote(type, transponder({ learnedList })), isOn);
  }
  expect(publish).toHaveBeenCalledOnce();
  expect(outcomes).toEqual(Array(4).fill("showVdevice"));
});

const MATCHED = "/authsec/user/infrared/control/8";
const LEARNED = "/authsec/user/infrared/cmd/control";
const layout = (learnType: string) => ({ layout: JSON.stringify({ btnList: [], learnType }) });
const requests = () => sent.map(({ url, body }) => [new URL(url).pathname, JSON.parse(body!)]);
const address = { deviceKey: "M", id: 8, idType: 2 };

test.each<[type: number, controlType: number | string, isOn: boolean, path: string, key: Fields, own?: Fields]>([
  [62, 1, true, MATCHED, { keyCode: 0 }],
  [63, "1", false, MATCHED, { keyCode: 0 }],
  [64, 2, false, LEARNED, { keyCode: 0 }],
  [60, "2", false, LEARNED, { keyCode: 1 }],
  [60, 1, true, MATCHED, { keyCode: 0, acStatus: { acPower: 0, acTemp: 60 } }],
  [60, 1, false, MATCHED, { keyCode: 1, acStatus: { acPower: 1, acTemp: 60 } }],
  [61, 2, true, LEARNED, { keyCode: 0 }],
  [65, 2, false, MATCHED, { keyCode: 0 }],
  [65, 2, false, MATCHED, { keyCode: 0 }, layout("TV")],
  [65, 2, true, MATCHED, { keyCode: 0 }, layout("AIR")],
  [65, 2, false, MATCHED, { keyCode: 1 }, layout("AIR")],
])("requests the button of remote type %i, control type %s, on: %s", (type, controlType, isOn, path, key, own = {}) => {
  turn(remote(type, { controlType, ...own }), isOn);
  expect(requests()).toEqual([[path, { ...address, ...key }]]);
  expect(Object.keys(sent[0].headers)).toEqual(["content-type", "token", "userId"]);
  sent[0].answer(undefined, { code: "0" });
  expect(outcomes).toEqual(["ok"]);
});

test.each([
  ['{"acPower":1,"acMode":1,"acTemp":8,"acWindSpeed":2,"acWindDir":1}', [1, 8, 2, 1]],
  ["", [0, 4, 1, 0]],
  [undefined, [0, 4, 1, 0]],
])(
  "an air conditioner with a code set is switched on with its last state, by default cooling: %s",
  (status, [acMode, acTemp, acWindSpeed, acWindDir]) => {
    turn(remote(61, { controlType: 1 }), true);
    expect(requests()).toEqual([["/authsec/user/vdevice/select2", { virtualDeviceId: 7 }]]);
    sent[0].answer(undefined, { status });
    const acStatus = { acPower: 0, acMode, acTemp, acWindSpeed, acWindDir };
    expect(requests()[1]).toEqual([MATCHED, { ...address, keyCode: 1, acStatus, changeWindDir: 0 }]);
    sent[1].answer();
    expect(outcomes).toEqual(["ok"]);
  },
);

test("shows why a cloud remote can't be switched", () => {
  for (const type of [60, 61, 62, 63, 64]) turn(remote(type, { controlType: 0 }), true);
  expect(outcomes.splice(0)).toEqual(Array(5).fill("按键未学习"));
  // Remotes from the phone's cache have no id.
  for (const type of [60, 61, 62, 63, 64, 65]) turn(remote(type, { id: undefined }), true);
  expect(outcomes.splice(0)).toEqual(Array(6).fill("控制失败"));
  expect(sent).toEqual([]);

  for (const code of [1, "2", undefined]) {
    turn(remote(62, { controlType: 2 }), true);
    sent.pop()!.answer(undefined, { code });
  }
  expect(outcomes.splice(0)).toEqual(["按键未学习", "控制失败", "控制失败"]);
  expect(toasts).toEqual([]);

  const broken: [number, number][] = [
    [60, 2],
    [61, 1],
    [62, 1],
    [65, 0],
  ];
  for (const [type, controlType] of broken) {
    turn(remote(type, { controlType }), true);
    sent.pop()!.break();
  }
  expect(outcomes).toEqual(Array(4).fill("控制失败"));
});

const on: ActionLabel = { message: "开", state: "on", selectedIndex: 0 };
const off: ActionLabel = { message: "关", state: "off", selectedIndex: 1 };
const open = (selectedIndex: ActionLabel["selectedIndex"]) => ({
  message: "点击选择开/关",
  state: "off",
  selectedIndex,
});
const air = { acPower: 0, acMode: 0, acTemp: 7, acWindDir: 0, acWindSpeed: 1 };

test.each<[type: number, action: Fields, label: ActionLabel, own?: Partial<VdeviceRecord>]>([
  [3, { infrared_send_key: 4127 }, on],
  [36, { infrared_send_key: 7001 }, off],
  [60, { keyCode: 0 }, on],
  [60, {}, open(1)],
  [61, { acStatus: air }, { ...on, message: "开  制冷23℃摆风弱风" }],
  [61, { acStatus: { acPower: 0, acMode: 3, acWindDir: 1 } }, { ...on, message: "开  送风固定风" }],
  [61, { acStatus: { ...air, acPower: 1 } }, off],
  [61, { keyCode: 0 }, open("none")],
  [61, { acStatus: air }, { ...on, message: "按键未学习" }, { controlType: 0 }],
  [62, { keyCode: 0 }, { message: "按键未学习", state: "", selectedIndex: -1 }, { controlType: "0" }],
  [65, { keyCode: 0 }, on, layout("AIR")],
  [65, { keyCode: 1 }, off, layout("AIR")],
  [65, {}, open(-1), layout("AIR")],
  [65, { keyCode: 1 }, { message: "普通红外开关", state: "", selectedIndex: 0 }, layout("TV")],
])("labels the action of a remote of type %i: %j", (type, action, label, own) => {
  const record = remote(type, own);
  expect(record.attachInfo!.scene.actionObject!(action, record)).toEqual(label);
});

test("the default action of an air conditioner with learned buttons has no state, because its editor loads the learned states", () => {
  const start = (controlType: number) => {
    const deviceModel = remote(61, { controlType });
    return deviceModel.attachInfo!.scene.jsonDefault!({ deviceModel });
  };
  expect(start(2)).toEqual({ type: 61, id: 8, controlType: 2 });
  expect(start(1)).toEqual({
    type: 61,
    id: 8,
    controlType: 1,
    keyCode: 0,
    acStatus: { acPower: 1, acMode: 0, acTemp: 4, acWindSpeed: 1, acWindDir: 0 },
    changeWindDir: 0,
  });
});
