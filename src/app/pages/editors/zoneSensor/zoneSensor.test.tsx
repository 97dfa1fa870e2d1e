// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from "vitest";
import { sensorItems, sensorListOf } from "#app/automation/zoneSensors";
import type { AttachInfo } from "#app/base/attachInfo";
import type { DeviceRecord, Fields, VdeviceRecord } from "#app/base/records";
import { deviceTypeObjMap, vdeviceTypeObjMap } from "#app/catalogue/deviceTypes";
import { AppData } from "#app/model/AppData";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { isTextShown, open, press, pressedButtons, toasts } from "#app/testing/page";
import type { SensorChoiceInputs } from "./openSensorChoice";
import { SecurityLinkTrigger } from "./SecurityLinkTrigger";

const kind = (name: string): AttachInfo => [deviceTypeObjMap.get(name)!].flat()[0]!;
const device = (deviceKey: string, name: string) =>
  ({ deviceKey, alias: deviceKey, roomId: 1, attachInfo: kind(name) }) as DeviceRecord;

beforeEach(() => {
  logInToEmptyHome();
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  for (const [key, name] of Object.entries({ smoke: "smoke", contacts: "fourStemNode", gate: "largedoor" }))
    AppData.deviceMap.set(key, device(key, name));
  AppData.intercomMap.set("unit", device("unit", "intercom"));
  for (const channel of [1, 2]) {
    const input = { vdeviceId: channel, masterDeviceKey: "unit", type: "54", channel, alias: `window ${channel}` };
    AppData.vDeviceMap.set(String(channel), { ...input, attachInfo: vdeviceTypeObjMap.get("54")! } as VdeviceRecord);
  }
});

function choose(...stored: [deviceKey: string, condition: Fields][]) {
  const getCondition = vi.fn<SensorChoiceInputs["getCondition"]>();
  const selectDeviceList = sensorItems(stored.map(([deviceKey, condition]) => ({ deviceKey, function: condition })));
  const page = open(SecurityLinkTrigger, { selectDeviceList, getCondition });
  const saved = () => {
    press("保存");
    return sensorListOf(getCondition.mock.lastCall![0]).map((entry) => [entry.deviceKey, entry.function]);
  };
  return { ...page, saved };
}
const open1 = { channel: 1, type: "54", alarm: true };

test("the alarm inputs of an indoor station are selected and deselected separately", () => {
  const { saved } = choose(["unit", open1]);
  expect(pressedButtons()).toEqual(["window 1"]);
  for (const name of ["window 2", "unit", "window 1", "smoke", "smoke"]) press(name);
  expect(pressedButtons()).toEqual(["unit", "window 2"]);
  expect(saved()).toEqual([
    ["unit", { ...open1, channel: 2 }],
    ["unit", { switch_ch1: true }],
  ]);
});

test.each<[name: string, none: string, rows: string[], conditions: Fields[]]>([
  [
    "contacts",
    "请选择一路设备",
    ["3路", "2路", "1路", "2路"],
    [
      { button_id: 3, state: 1 },
      { button_id: 1, state: 1 },
    ],
  ],
  ["gate", "请选择一种状态", ["门关"], [{ curtain_ch1_operation: "off" }]],
])(
  "%s: the user selects its inputs in a bottom sheet, and a tap on the device deselects all of them",
  (name, none, rows, conditions) => {
    const { saved } = choose();
    press(name);
    press("确定");
    expect(toasts).toEqual([none]);
    for (const row of rows) press(row);
    press("确定");
    press(name);
    expect(pressedButtons()).toEqual([]);
    press(name);
    expect(pressedButtons(), "the sheet opens again without a selection").toEqual([]);
    for (const row of rows) press(row);
    press("确定");
    expect(saved()).toEqual(conditions.map((condition) => [name, condition]));
  },
);

test("leaving after a change of the selection asks to save it", () => {
  const { top } = choose(["smoke", { trig: true }]);
  press("smoke");
  press("返回");
  expect([isTextShown("您将要退出此(添加条件)页面，是否保存对此页面的修改？"), top().name]).toEqual([true, "page"]);
  press("不保存");
  expect(top().name).toBe("below");
});
