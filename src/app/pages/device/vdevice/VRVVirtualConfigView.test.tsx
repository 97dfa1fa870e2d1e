// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields } from "#app/base/records";
import { addAttachInfo } from "#app/catalogue/DataConvertCenter";
import { publishToConfigWithResult } from "#app/communication/command/Mqtt";
import {
  addVrvVirtualDevice,
  deleteVrvVirtualDevice,
  updateVrvVirtualDeviceName,
} from "#app/communication/requests/DeviceRequests";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { changeState } from "#app/model/stateInfo";
import { ScreenStack } from "#app/navigation/stack";
import { FakeEditPage } from "#app/testing/FakeEditPage";
import { advanceTimers, answer, press, toasts } from "#app/testing/page";
import { VRVVirtualConfigView } from "./VRVVirtualConfigView";

vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/requests/DeviceRequests"));

const SN = { hisense: "317111000010", haier: "317111000040", common: "317111000070", special: "320111000090" };
const GATEWAY = { aircon_gateway_id: 0, collection_interval: 20 };
const RANGES = { min_aircon_addr: 1, max_aircon_addr: 16, min_outdoor_aircon_addr: 0, max_outdoor_aircon_addr: 1 };
const CONTROLLER = { collection_interval: 20, ...RANGES };

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  flags.__login__ = true;
  session.loaded = true;
  AppData.deviceMap.clear();
});

/** Returns a unit in the cloud's format. */
const unit = (vdeviceId: number, channel: number | string, outdoorAddr = 1): Fields => ({
  vdeviceId,
  alias: `空调${vdeviceId}`,
  channel,
  outdoorAddr,
  type: 23,
  roomId: "3",
  commonFlag: 1,
});

/** Renders the units of a master with these settings, as on its edit page. */
function open(sn: string, configuration: Fields, ...vdeviceList: Fields[]) {
  const stateInfo = JSON.stringify({ configuration });
  const master = { deviceKey: "M", gatewayDeviceKey: "G", sn, roomId: 3, stateInfo, vdeviceList } as DeviceRecord;
  addAttachInfo(master);
  AppData.deviceMap.set("M", master);
  const leave = vi.fn();
  render(
    <FakeEditPage leave={leave}>
      <VRVVirtualConfigView
        navigator={new ScreenStack(() => undefined)}
        deviceData={master}
        onFocusAction={() => {}}
        functionCallBack={() => {}}
        controlRightBtnHidden={() => {}}
      />
    </FakeEditPage>,
  );
  return { master, leave };
}
const ADD = "点击添加关联设备";
const names = () => screen.queryAllByLabelText<HTMLInputElement>("名称").map(({ value }) => value);
const dialog = () => screen.queryByRole("alertdialog");
const fields = () => [...dialog()!.querySelectorAll<HTMLInputElement>("input:not([type=radio])")];
/** Fills in the fields of the dialog, except for `undefined` texts, and confirms. */
function fill(...texts: (string | undefined)[]): void {
  for (const [index, value] of texts.entries()) {
    if (value !== undefined) fireEvent.change(fields()[index]!, { target: { value } });
  }
  press("确定");
}

test.each<[keyof typeof SN, settings: Fields, typed: (string | undefined)[], told: string]>([
  ["hisense", {}, [], "网关地址不能为空"],
  ["hisense", {}, ["1234", "1"], "网关地址:最大长度为3位数"],
  ["hisense", {}, ["256", "2x"], "只能输入数字"],
  ["hisense", { aircon_gateway_id: 1 }, ["256", "1"], "网关地址范围 0~255"],
  ["hisense", { collection_interval: 20 }, ["255", "241"], "采集间隔范围 0~240"],
  ["common", {}, ["1", "1", "0", "256", "0"], "最大最小内机号范围 0~255"],
  ["common", {}, ["1", "3", "5", "8", "10"], "最大内机号不能小于最小内机号"],
  ["common", {}, ["1", "3", "5", "10", "8"], "最大外机号不能小于最小外机号"],
  ["hisense", GATEWAY, ["5"], "请输入内机号、外机号和名称"],
  ["hisense", GATEWAY, [undefined, undefined, "书房"], "内机号不能为空"],
  ["hisense", GATEWAY, ["1", "1.", "书房"], "内机外机号只能是数字"],
  ["hisense", GATEWAY, ["32", "16", "书房"], "内机号为0到31"],
  ["hisense", GATEWAY, ["31", "16", "书房"], "外机号为0到15"],
  ["haier", GATEWAY, ["-1", "书房"], "内机号只能是数字"],
  ["haier", GATEWAY, ["5"], "请输入内机号和名称"],
  ["common", CONTROLLER, ["0", "0", "书房"], "内机号为1到16"],
])("for a %s master with the settings %j the dialog rejects %j and stays open", (make, settings, typed, toast) => {
  open(SN[make], settings);
  press(ADD);
  fill(...typed);
  advanceTimers(2000);
  expect([toasts, dialog() !== null]).toEqual([[toast], true]);
  expect(publishToConfigWithResult).not.toHaveBeenCalled();
  expect(addVrvVirtualDevice).not.toHaveBeenCalled();
});

test.each<[keyof typeof SN, stored: Fields, makes: string[], pick: string | undefined, type: number]>([
  ["common", {}, ["WCU", "中弘"], undefined, 0],
  ["common", { aircon_type: 2 }, ["WCU", "中弘"], undefined, 2],
  ["special", { aircon_type: 2 }, ["WCU", "海尔", "海信", "大金", "中弘"], "大金", 3],
])(
  "a %s controller with the settings %j gets a manufacturer and address ranges, which limit the number of units",
  (...row) => {
    const [sn, stored, makes, pick, aircon_type] = row;
    const { master } = open(SN[sn], { ...stored, ...CONTROLLER, max_aircon_addr: null }, unit(1, 1), unit(2, 2));
    press(ADD);
    expect(screen.getAllByRole("radio").map((radio) => radio.parentElement!.textContent)).toEqual(makes);
    if (pick) fireEvent.click(screen.getByLabelText(pick));
    fill("15", "0", "0", "2");
    const configuration = {
      aircon_type,
      aircon_gateway_id: 1,
      collection_interval: 15,
      max_outdoor_aircon_addr: 0,
      min_outdoor_aircon_addr: 0,
      max_aircon_addr: 2,
      min_aircon_addr: 1,
    };
    const [call] = vi.mocked(publishToConfigWithResult).mock.calls;
    expect([call!.slice(0, 4), dialog()]).toEqual([["G", "M", "write", configuration], null]);
    // When the reply arrives, the master's state already contains the new settings.
    changeState(master, (state) => Object.assign(state.configuration, configuration));
    act(() => call![4]());
    press(ADD);
    expect([toasts, dialog()]).toEqual([["设置成功"], null]);
  },
);

test.each<[keyof typeof SN, settings: Fields, units: number, hasRoom: boolean, opens: string | undefined]>([
  ["hisense", GATEWAY, 31, true, "请输入内机号和名称"],
  ["hisense", {}, 31, true, "请输入网关地址采集间隔"],
  ["hisense", GATEWAY, 32, false, undefined],
  ["common", {}, 1, false, "设置"],
  ["common", CONTROLLER, 31, true, "请输入内机号和名称"],
  ["common", CONTROLLER, 32, false, undefined],
  ["common", CONTROLLER, 33, false, "请输入内机号和名称"],
])(
  "a %s master with the settings %j and %i units can take more: %j, and the button for adding opens %s",
  (make, settings, units, hasRoom, opens) => {
    open(SN[make], settings, ...Array.from({ length: units }, (_, index) => unit(index, index)));
    const row = screen.getByRole("button", { name: ADD });
    expect(row.querySelector(".pic, svg, [style*=url]") !== null).toBe(hasRoom);
    fireEvent.click(row);
    expect(dialog()?.getAttribute("aria-label")).toBe(opens);
  },
);

const existing = [unit(1, "5"), unit(2, 6)];
const added = { masterDeviceKey: "M", alias: "书房", roomId: 3, commonFlag: 1 };
test.each<[keyof typeof SN, typed: string[], body: Fields | undefined]>([
  ["haier", ["05", "书房"], undefined],
  ["haier", ["07", "书房"], { ...added, type: "23", channel: "7", outdoorAddr: 0 }],
  ["hisense", ["5", "1", "书房"], undefined],
  ["hisense", ["5", "2", "书房"], { ...added, type: 23, channel: 5, outdoorAddr: 2 }],
])("a %s gateway gets the unit %j, unless it already exists", (make, typed, body) => {
  open(SN[make], GATEWAY, ...existing);
  press(ADD);
  fill(...typed);
  expect(dialog()).toBeNull();
  advanceTimers(999);
  expect(addVrvVirtualDevice).not.toHaveBeenCalled();
  advanceTimers(1);
  expect(vi.mocked(addVrvVirtualDevice).mock.calls.map(([sent]) => sent)).toEqual(body ? [body] : []);
  if (body) answer(addVrvVirtualDevice, { ...body, vdeviceId: 9 });
  expect([toasts, names()]).toEqual(
    body ? [["添加成功"], ["空调1", "空调2", "书房"]] : [["添加内机重复"], ["空调1", "空调2"]],
  );
});

test("a unit that couldn't be added can be sent again without typing it again", () => {
  open(SN.hisense, GATEWAY);
  press(ADD);
  fill("5", "2", "书房");
  advanceTimers(1000);
  answer(addVrvVirtualDevice, "网络请求失败");
  press("确定");
  advanceTimers(1000);
  const [first, second] = vi.mocked(addVrvVirtualDevice).mock.calls.map(([sent]) => sent);
  expect([toasts, second]).toEqual([["网络请求失败"], first]);
});

test("a unit is deleted immediately after a confirmation, and names are saved together", () => {
  const { leave } = open(SN.hisense, GATEWAY, unit(1, 1), unit(2, 2), unit(3, 3));
  const confirm = (reply: Fields | string) => {
    press("删除 空调2");
    press("确定");
    advanceTimers(1000);
    expect(vi.mocked(deleteVrvVirtualDevice).mock.lastCall![0]).toEqual({ masterDeviceKey: "M", vdeviceId: 2 });
    answer(deleteVrvVirtualDevice, reply);
  };
  confirm("网络请求失败");
  expect(names()).toHaveLength(3);
  confirm({});
  expect([toasts.splice(0), names()]).toEqual([
    ["网络请求失败", "删除成功"],
    ["空调1", "空调3"],
  ]);

  const rename = (value: string) => fireEvent.change(screen.getAllByLabelText("名称")[1]!, { target: { value } });
  rename("");
  press("保存");
  expect([toasts.splice(0), vi.mocked(updateVrvVirtualDeviceName).mock.calls]).toEqual([["名称不能为空"], []]);
  rename("书房");
  // Another phone has renamed the first one in the meantime.
  Object.assign(AppData.deviceMap.get("M")!, { vdeviceList: [{ ...unit(1, 1), alias: "客厅" }, unit(3, 3)] });
  press("保存");
  expect(vi.mocked(updateVrvVirtualDeviceName).mock.lastCall![0]).toEqual({
    masterDeviceKey: "M",
    vDeviceList: [
      { alias: "客厅", roomId: 3, vdeviceId: "1", commonFlag: 1 },
      { alias: "书房", roomId: 3, vdeviceId: "3", commonFlag: 1 },
    ],
  });
  answer(updateVrvVirtualDeviceName);
  expect([toasts, leave.mock.calls.length]).toEqual([["保存成功"], 1]);
});

test("a new unit is saved with the others until it is deleted here or on another phone", () => {
  open(SN.hisense, GATEWAY, unit(1, 1));
  press(ADD);
  fill("5", "2", "书房");
  advanceTimers(1000);
  answer(addVrvVirtualDevice, { vdeviceId: 9, alias: "书房", channel: 5, outdoorAddr: 2, type: 23 });
  const saved = () => {
    press("保存");
    const body = vi.mocked(updateVrvVirtualDeviceName).mock.lastCall![0] as { vDeviceList: Fields[] };
    answer(updateVrvVirtualDeviceName, "网络请求失败");
    return body.vDeviceList.map(({ alias }) => alias);
  };
  fireEvent.change(screen.getAllByLabelText("名称")[1]!, { target: { value: "阁楼" } });
  expect(saved()).toEqual(["空调1", "阁楼"]);
  Object.assign(AppData.deviceMap.get("M")!, { vdeviceList: [unit(1, 1)] });
  expect(saved()).toEqual(["空调1"]);
});
