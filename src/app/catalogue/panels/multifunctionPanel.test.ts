import { beforeEach, expect, test } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import type { DeviceRecord, VdeviceRecord } from "#app/base/records";
import { AppData, cleanAppData } from "#app/model/AppData";
import { deviceTypeObjMap } from "../deviceTypes";
import {
  boundDevice,
  cellsOfScreen,
  devicesForScreenType,
  firstSlotFor,
  freeScreenId,
  keyDeviceFields,
  keyTypeFor,
  type PanelKey,
  placementError,
  screenError,
  swapKeys,
} from "./multifunctionPanel";

/** Creates a screen with buttons of these types, by slot. */
const screen = (screen_name: string, types: (number | undefined)[]) => ({
  screen_id: 1,
  screen_name,
  button_list: types.map((button_type, button_id) => ({
    button_id,
    ...(button_type !== undefined && { button_type, button_name: `${button_id}` }),
  })),
});
const free = undefined;

test.each([
  ["场景", [0, 255, free, free, free, free], ["0", "1", "2", "3", "4", "5"]],
  ["灯光", [11, 1, 1, 1, free, free], ["0 tall", "1", "3", "5"]],
  ["灯光", [1, 2, 1, 1, free, free], ["0", "1 tall", "2", "4"]],
  ["灯光", [2, 2], ["0 tall", "1 tall"]],
  ["窗帘", [4, free], ["0 tall", "1 tall"]],
  ["窗帘", [10, free], ["0 tall wide"]],
  ["空调", [], ["0 tall wide"]],
  ["constructor", [], []],
])("a %s screen with button types %j shows the slots %j", (name, types, shown) => {
  expect(
    cellsOfScreen(screen(name, types)).map(({ slot, sizeClass }) => (sizeClass ? `${slot} ${sizeClass}` : `${slot}`)),
  ).toEqual(shown);
});

const OTHER = "请配置相同类型的设备";
const FULL = "按键位置不足，不能添加调光灯";
const BESIDE = "请删除左右相邻的按键上位置的设备，再配置双轨窗帘设备";

test.each<[name: string, types: (number | undefined)[], slot: number, type: number, outcome: string | number]>([
  ["灯光", [free, free, free, free], 3, 11, 1],
  ["灯光", [1, 1, 1, free, free], 4, 1, 4],
  ["灯光", [1, free, free, free], 0, 2, OTHER],
  ["灯光", [11, free], 0, 2, OTHER],
  ["灯光", [11, free], 0, 11, 0],
  ["灯光", [free, 1, 1, 1], 0, 2, 0],
  ["灯光", [11, free, free, 1], 1, 2, FULL],
  // The dimmer would replace the switch at the top.
  ["灯光", [1, free, free, free], 4, 2, FULL],
  ["窗帘", [free, free], 1, 10, 0],
  ["窗帘", [4, free], 1, 10, BESIDE],
  ["窗帘", [4, free], 0, 10, OTHER],
  ["窗帘", [10, free], 0, 4, OTHER],
  ["窗帘", [4, free], 0, 5, 0],
  ["空调", [7], 0, 12, 0],
])("on a %s screen with button types %j, adding to slot %i type %i gives %s", (name, types, slot, type, outcome) => {
  expect(placementError(screen(name, types), slot, type) ?? firstSlotFor(slot, type)).toBe(outcome);
});

test.each<[name: string, types: (number | undefined)[], from: number, to: number, outcome: string | string[]]>([
  ["灯光", [11, 11, free, 1], 0, 1, ["0 at 1", "1 at 0", "3 at 3"]],
  ["灯光", [1, free], 0, 1, "请选择相同类型按键交换"],
  ["灯光", [1, free, free], 1, 2, []],
  ["窗帘", [4, free], 0, 1, ["0 at 1"]],
])("on a %s screen with button types %j, swapping slots %i and %i gives %j", (name, types, from, to, outcome) => {
  const before = screen(name, types);
  const keys = swapKeys(before, from, to);
  const positions = (list: PanelKey[]) => list.map(({ button_name, button_id }) => `${button_name} at ${button_id}`);
  expect(typeof keys === "string" ? keys : positions(keys)).toEqual(outcome);
  expect(before).toEqual(screen(name, types));
});

test("a new screen gets the first free id, and a panel can have at most two screens of a kind", () => {
  const panel = (...ids: number[]): DeviceRecord => ({
    deviceKey: "p",
    stateInfo: JSON.stringify({
      configuration: { screen_list: ids.map((screen_id) => ({ screen_id, screen_name: "灯光" })) },
    }),
  });
  expect([panel(0, 2, 3), panel(1, 2, 3), panel()].map(freeScreenId)).toEqual([1, 0, 0]);
  expect([screenError(panel(0, 2), "灯光"), screenError(panel(0, 2), "窗帘")]).toEqual([
    "最多存在2个灯光屏",
    undefined,
  ]);
});

beforeEach(cleanAppData);

test("binds channels and indoor units by their master's kind, and finds them by channel and outdoor address", () => {
  const add = (deviceKey: string, deviceType: string, gatewayDeviceKey = "g"): DeviceRecord => {
    const attachInfo = [deviceTypeObjMap.get(deviceType)!].flat()[0]!;
    const record = { deviceKey, deviceType, gatewayDeviceKey, attachInfo, channel: "plc" };
    AppData.deviceMap.set(deviceKey, record);
    return record;
  };
  const channel = (id: string, deviceInfo: DeviceRecord, more: Partial<VdeviceRecord>) => {
    const { deviceKey: masterDeviceKey } = deviceInfo;
    AppData.vDeviceMap.set(id, { vdeviceId: id, alias: id, masterDeviceKey, deviceInfo, ...more });
  };
  const vrv = add("vrv", DeviceType.TYPE_VRV_AIR_DEVICE);
  channel("east", vrv, { channel: "0", outdoorAddr: 1 });
  channel("west", vrv, { channel: 0, outdoorAddr: "2" });
  channel("lamp", add("four", DeviceType.TYPE_FOUR_WAY_SWITCH), { channel: 3 });
  const dimmer = add("dimmer", DeviceType.TYPE_DIMING_LAMP);
  add("far", DeviceType.TYPE_DIMING_LAMP, "h");

  const west = AppData.vDeviceMap.get("west")!;
  expect(devicesForScreenType(dimmer, "空调").map(({ alias }) => alias)).toEqual(["east", "west"]);
  expect(devicesForScreenType(dimmer, "灯光").map(keyTypeFor)).toEqual([11, 1]);
  expect(keyDeviceFields(west)).toEqual({ button_deviceKey: "vrv", button_channel: 0, button_channel_2: 2 });
  expect(keyDeviceFields(dimmer)).toEqual({ button_deviceKey: "dimmer", button_channel: 1 });
  expect(boundDevice({ button_id: 0, ...keyDeviceFields(west) })).toBe(west);
  expect([boundDevice({ button_id: 0 }), boundDevice({ button_id: 0, button_deviceKey: "gone" })]).toEqual([
    undefined,
    undefined,
  ]);
});
