// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { DeviceType } from "#app/base/DeviceType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, Fields, HomeRecord, MeterRecord } from "#app/base/records";
import { addAttachInfo, addAttachInfoMeter } from "#app/catalogue/DataConvertCenter";
import { deviceTypeObjMap } from "#app/catalogue/deviceTypes";
import type { EditedRecord } from "#app/catalogue/kindGroups";
import { callVendor } from "#app/communication/cameras/callVendor";
import { publishGetGateWayInfo, publishToConfigWithResult } from "#app/communication/command/Mqtt";
import {
  DELETE_COLLECTOR_METER,
  DELETE_DEVICE,
  REPLACE_DEVICE,
  REPLACE_GATEWAY,
  UNBIND_GATEWAY,
  UPDATE_DEVICE,
  UPDATE_ELECMETER,
  UPDATE_GATEWAY,
} from "#app/communication/rest/AppUrl";
import { AppData } from "#app/model/AppData";
import { notifyAllRecordsChanged, notifyRecordChanged } from "#app/model/recordChanges";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { type SettingsViewProps, settingsViews } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { sent } from "#app/testing/httpFake";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { isSwitchOn, press, toasts } from "#app/testing/page";
import { type ConfigSave, useDeviceConfigSave } from "#app/widgets/hooks/useDeviceConfigSave";
import { DeviceInfoView } from "./DeviceInfoView";
import { deleteRecord, renameRecord } from "./editRequests";

vi.mock(import("#app/base/debug"));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/communication/command/Mqtt"));
vi.mock(import("#app/communication/cameras/callVendor"));

const SN = {
  lamp: "317110200010",
  ramp: "317110200040",
  oneKey: "317120600010",
  twoKeys: "317120600020",
  gateway: "317310101010",
  socketGateway: "320310100050",
  indoorUnit: "317510100010",
  camera: "KRVLeChange12",
  music: "BA-1",
};
const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
const has = (name: string) => screen.queryByRole("button", { name }) !== null;
const takeToasts = () => toasts.splice(0);
/** Returns the path and body of each request since the last call. */
const takeRequests = () => sent.splice(0).map(({ url, body }) => [new URL(url).pathname, JSON.parse(body ?? "null")]);

/** Returns a device as in the model. */
function device(sn: string, overrides: EditedRecord = {}): HomeRecord {
  const record = { deviceKey: "D", sn, alias: "灯", roomId: 3, gatewayDeviceKey: "G", ...overrides };
  addAttachInfo(record);
  return record;
}
function meter(type: string, overrides: MeterRecord): MeterRecord {
  const record = { alias: "表", deviceKey: "G", meterNo: "N", ...overrides };
  addAttachInfoMeter(record, type);
  return record;
}

/** Opens the edit page of a device above these screens. */
async function open(data: HomeRecord, below = ["Home"]) {
  if ("sn" in data && !AppData.gatewayMap.has(data.deviceKey)) AppData.deviceMap.set(data.deviceKey, data);
  const stack = new ScreenStack(() => undefined);
  for (const component of below) stack.push({ name: component, component });
  const route = { name: "", component: "DeviceInfoView", data };
  stack.push(route);
  const page = (isCovered: boolean) => (
    <CoveredContext value={isCovered}>
      <DeviceInfoView navigator={stack.navigatorOf(route)} route={route} />
    </CoveredContext>
  );
  const { unmount, rerender } = render(page(false));
  await wait(0);
  return { stack, unmount, cover: () => rerender(page(true)), top: () => stack.routes().at(-1)!.component };
}
const unfold = () => press(/^名称：/);

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  logInToEmptyHome();
  AppData.gatewayMap.set("G", { deviceKey: "G", alias: "一楼网关" });
  AppData.roomMap.set("3", { roomId: 3, roomName: "客厅" });
  sent.length = 0;
});

const ROOM = "所属房间：客厅";
const GATEWAY = "所属网关：一楼网关";
test.each<[string, () => HomeRecord, string[]]>([
  [
    "a lamp",
    () => device(SN.lamp, { aid: "A1", password: "P1", typeName: "调光", swVersion: "1.2", mcuVersion: "" }),
    ["类型：调光", "A：A1", "P：••••••", `SN：${SN.lamp}`, "DK：D", "版本：1.2", GATEWAY, ROOM, "设为常用："],
  ],
  [
    "a lamp without codes",
    () => device(SN.lamp, { password: "P1" }),
    [`SN：${SN.lamp}`, "DK：D", GATEWAY, ROOM, "设为常用："],
  ],
  [
    "a gateway",
    () => device(SN.gateway, { gatewayDeviceKey: undefined, roomId: undefined }),
    [`SN：${SN.gateway}`, "DK：D"],
  ],
  ["a music host", () => device(SN.music, { typeName: "音乐" }), [GATEWAY, ROOM]],
  [
    "a camera",
    () => device(SN.camera, { swVersion: "1.2" }),
    [`SN：${SN.camera}`, "DK：D", "版本：", ROOM, "设为常用："],
  ],
  [
    "a lamp whose gateway was deleted",
    () => device(SN.ramp, { gatewayDeviceKey: "X" }),
    [`SN：${SN.ramp}`, "DK：D", "所属网关：", ROOM],
  ],
  ["a meter", () => meter(DeviceType.TYPE_ELEC_METER, { type: 1 }), ["表号：N", GATEWAY]],
  ["a collector meter", () => meter(DeviceType.TYPE_COLLECTORMETER, { type: 2 }), ["表号：N"]],
])("the edit page of %s shows the rows for its kind", async (_, record, rows) => {
  await open(record());
  if (!has("删除")) unfold();
  expect([...document.querySelectorAll(".row")].map(({ textContent }) => textContent)).toEqual(rows);
});

test("with a gateway login the rows are read-only", async () => {
  flags.__login__ = false;
  await open(device(SN.ramp));
  unfold();
  expect(["保存", "设置", "重命名", "替换", "删除"].filter(has)).toEqual([]);
  expect([screen.queryByRole("switch"), screen.queryByText("一楼网关")?.textContent]).toEqual([null, "一楼网关"]);
  expect(screen.getByText("客厅").closest("button")).toBeNull();
});

const UNBOUND = { isDeleteDevices: true, isForced: true };
test.each<[string, () => HomeRecord, rename: [string, Fields], remove: [string, Fields]]>([
  [
    "a device",
    () => device(SN.lamp, { channel: 2, rfType: "r", address: "a", aid: "A1", password: "P1", commonFlag: 2 }),
    [
      UPDATE_DEVICE,
      {
        sn: SN.lamp,
        gatewayDeviceKey: "G",
        roomId: 3,
        channel: 2,
        rfType: "r",
        address: "a",
        aid: "A1",
        password: "P1",
      },
    ],
    [DELETE_DEVICE, { deviceKey: "D" }],
  ],
  [
    "a socket's gateway",
    () => device(SN.socketGateway, { offline: true }),
    [UPDATE_DEVICE, { sn: SN.socketGateway, gatewayDeviceKey: "G", roomId: 3 }],
    [UNBIND_GATEWAY, { deviceKey: "D", ...UNBOUND }],
  ],
  [
    "a gateway",
    () => device(SN.gateway),
    [UPDATE_GATEWAY, {}],
    [UNBIND_GATEWAY, { deviceKey: "D", ...UNBOUND, isForced: false }],
  ],
  [
    "an indoor station",
    () => device(SN.indoorUnit, { offline: true }),
    [UPDATE_GATEWAY, {}],
    [UNBIND_GATEWAY, { deviceKey: "D", ...UNBOUND }],
  ],
  [
    "a meter",
    () => meter(DeviceType.TYPE_ELEC_METER, { type: 1, deviceKey: "D", meterId: 8 }),
    [UPDATE_ELECMETER, { meterId: 8, meterNo: "N" }],
    [DELETE_DEVICE, { meterNo: "N" }],
  ],
  [
    "a collector meter",
    () => meter(DeviceType.TYPE_COLLECTORMETER, { type: 2, deviceKey: "D", meterId: 8 }),
    [UPDATE_ELECMETER, { meterId: 8, meterNo: "N" }],
    [DELETE_COLLECTOR_METER, { meterAddress: "N" }],
  ],
])("%s is renamed and deleted with the requests for its kind", (_, record, [renamePath, fields], remove) => {
  renameRecord(record(), "新", vi.fn(), vi.fn());
  deleteRecord(record(), vi.fn(), vi.fn());
  expect(takeRequests()).toEqual([[renamePath, { alias: "新", deviceKey: "D", ...fields }], remove]);
});

test("renaming a device requires a valid name, and sends the request even if the page closes before the delay ends", async () => {
  const { unmount } = await open(device(SN.lamp));
  press("重命名");
  const field = screen.getByRole("textbox");
  fireEvent.change(field, { target: { value: "" } });
  press("确定");
  fireEvent.change(field, { target: { value: "一二三四五六七八九十一二三四五" } });
  press("确定");
  expect(takeToasts()).toEqual(["名称不能为空", "最大长度为14个汉字或28个字母"]);
  fireEvent.change(field, { target: { value: "台灯" } });
  press("确定");
  expect(screen.getByRole("status").textContent).toBe("请稍后");
  unmount();
  await wait(1999);
  expect(sent).toHaveLength(0);
  await wait(1);
  sent[0]!.answer();
  expect([takeRequests()[0]![1].alias, takeToasts()]).toEqual(["台灯", ["更改名称成功"]]);
});

test("if renaming fails, the dialog opens again with the typed name", async () => {
  await open(device(SN.lamp));
  press("重命名");
  fireEvent.change(screen.getByRole("textbox"), { target: { value: "台灯" } });
  press("确定");
  await wait(2000);
  act(() => sent[0]!.break());
  expect([takeToasts(), screen.getByRole<HTMLInputElement>("textbox").value]).toEqual([["网络请求失败"], "台灯"]);
  press("取消");
  press("重命名");
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("灯");
});

test.each([
  [["Home", "DeviceManager"], ["Home", "DeviceManager"], SN.lamp],
  [["Home", "LechangeLivePage"], ["Home"], SN.camera],
])(
  "deleting a device on the edit page above %s only leaves %s open, and pages that were opened later",
  async (below, rest, sn) => {
    const { top, stack } = await open(device(sn), below);
    if (!has("删除")) unfold();
    // Discards the request for the camera's version.
    sent.length = 0;
    const confirm = async () => {
      press("删除");
      screen.getByText("确认删除该设备吗？");
      press("确定");
      await wait(1500);
    };
    await confirm();
    act(() => sent[0]!.break());
    expect([takeToasts(), top(), screen.queryByRole("status")]).toEqual([["网络请求失败"], "DeviceInfoView", null]);
    await confirm();
    stack.push({ name: "", component: "Alarm" });
    act(() => sent[1]!.answer());
    expect([takeToasts(), stack.routes().map(({ component }) => component)]).toEqual([
      ["删除成功"],
      [...rest, "Alarm"],
    ]);
  },
);

test("the favorites switch changes immediately, is reset if the request fails, and follows the record", async () => {
  const record = device(SN.lamp, { commonFlag: "2" }) as EditedRecord;
  await open(record as HomeRecord);
  const flip = () => fireEvent.click(screen.getByRole("switch"));
  flip();
  expect(isSwitchOn()).toBe(false);
  act(() => sent[0]!.break());
  expect([isSwitchOn(), takeToasts()]).toEqual([true, ["网络请求失败"]]);
  flip();
  act(() => sent[1]!.answer());
  expect([isSwitchOn(), takeRequests().at(-1)]).toEqual([false, [UPDATE_DEVICE, { deviceKey: "D", commonFlag: 1 }]]);
  for (const commonFlag of [1, 2]) {
    record.commonFlag = commonFlag;
    act(() => emit("room"));
    expect(isSwitchOn()).toBe(commonFlag === 2);
  }
});

const notices = {
  gateway: { notice: { mType: "0", mDeviceKey: "N" }, path: REPLACE_GATEWAY, ms: 10_000 },
  lcd: { notice: { mType: "1", mDeviceKey: "N", isLcd: true }, path: REPLACE_DEVICE, ms: 30_000 },
  device: { notice: { mType: "1", mDeviceKey: "N", isLcd: false }, path: REPLACE_DEVICE, ms: 0 },
};
test.each(Object.entries(notices))(
  "replacing a device with a new %s waits for the delay of its kind, and can be repeated after an error",
  async (_, { notice, path, ms }) => {
    const { stack, top, cover } = await open(device(SN.lamp));
    act(() => emit("replace", notice));
    await wait(ms);
    expect(sent).toHaveLength(0);

    press("替换");
    expect(stack.routes().at(-1)).toMatchObject({
      component: "ScanandInputPage",
      params: { sn: SN.lamp, gatewayDeviceKey: "G", isReplace: true, roomId: "" },
    });
    cover();
    act(() => emit("replace", notice));
    for (const round of [1, 2]) {
      if (ms) await wait(ms - 1);
      expect([sent.length, screen.getAllByRole("status").length]).toEqual([round - 1, 1]);
      await wait(1);
      expect([sent.length, screen.getAllByRole("status").length]).toEqual([round, 1]);
      if (round === 2) break;
      act(() => sent[0]!.break());
      press("确定");
    }
    const { url, headers } = sent[1]!;
    expect(new URL(url).pathname).toBe(path);
    expect(headers).toMatchObject({ oldDeviceKey: "D", newDeviceKey: "N", flag: "0", replaceId: "" });
    expect(AppData.replaceList.has("N")).toBe(true);
    act(() => sent[1]!.answer());
    expect([takeToasts(), top()]).toEqual([["网络请求失败", "后台正在替换"], "Home"]);
  },
);

test("closing the page cancels the replacement", async () => {
  const { unmount } = await open(device(SN.lamp));
  press("替换");
  act(() => emit("replace", notices.lcd.notice));
  unmount();
  await wait(30_000);
  expect(sent).toHaveLength(0);
});

/** Saves that the settings views have requested. The test replies to them. */
const saves: { ok(): void; fail(text: string): void }[] = [];
const request: ConfigSave = {
  title: "正在保存",
  run: (ok, fail) => saves.push({ ok: () => ok({}), fail }),
  okToast: "保存成功",
};
/** Validation error of one of the views. */
let validationError: string | undefined;
function TestSettings({ deviceData, controlRightBtnHidden }: SettingsViewProps) {
  const changed = useDeviceConfigSave(request);
  useDeviceConfigSave({ ...request, check: () => validationError });
  return (
    <>
      <button type="button" onClick={() => controlRightBtnHidden(false)}>{`offline ${deviceData.offlineState}`}</button>
      <button type="button" onClick={changed}>
        change
      </button>
    </>
  );
}
settingsViews.add({ TestSettings: async () => TestSettings });
// The settings of other kinds have their own tests.
const kinds = [...deviceTypeObjMap.values()].flat();
const others = kinds.flatMap(({ configComponent }) =>
  configComponent ? [[configComponent, async () => () => null]] : [],
);
settingsViews.add(Object.fromEntries(others));

/** Returns a device with these settings, as contained in a newly loaded home. */
function configured(offlineState = false): DeviceRecord {
  const record = device(SN.lamp, { offlineState }) as DeviceRecord;
  record.attachInfo = { ...record.attachInfo!, configComponent: "TestSettings", isShowSaveBtn: true };
  return record;
}

test("the page closes once, after the last save, if none has failed", async () => {
  saves.length = 0;
  const { top, stack } = await open(configured());
  press("保存");
  press("保存");
  expect([saves.length, screen.getAllByRole("status").length]).toEqual([2, 1]);
  act(() => saves[0]!.fail("超时，请重试"));
  act(() => saves[1]!.ok());
  expect([takeToasts(), top(), screen.queryByRole("status")]).toEqual([["超时，请重试"], "DeviceInfoView", null]);
  press("保存");
  act(() => saves[2]!.ok());
  expect(top()).toBe("DeviceInfoView");
  act(() => saves[3]!.ok());
  expect([top(), stack.routes().length]).toEqual(["Home", 1]);
});

test("the page stays open if one view rejects its input while another one saves", async () => {
  saves.length = 0;
  validationError = "名称不能为空";
  const { top } = await open(configured());
  press("保存");
  act(() => saves[0]!.ok());
  expect([saves.length, takeToasts(), top()]).toEqual([1, ["名称不能为空"], "DeviceInfoView"]);
  validationError = undefined;
});

test("leaving after a change opens the unsaved-changes prompt", async () => {
  saves.length = 0;
  const { top } = await open(configured());
  press("change");
  press("返回");
  expect([saves.length, top()]).toEqual([0, "DeviceInfoView"]);
  fireEvent.click(screen.getAllByRole("button", { name: "保存" }).at(-1)!);
  act(() => {
    for (const { ok } of saves) ok();
  });
  expect(top()).toBe("Home");
});

test("a page that is saved below another one closes without the other one", async () => {
  saves.length = 0;
  const { top, stack } = await open(configured());
  press("保存");
  stack.push({ name: "", component: "Alarm" });
  act(() => {
    for (const { ok } of saves) ok();
  });
  expect([top(), stack.routes().length]).toEqual(["Alarm", 2]);
});

test("the page uses the newest record, and hides the save button if a settings view requests it", async () => {
  saves.length = 0;
  await open(configured(true));
  press("保存");
  expect([takeToasts(), saves.length]).toEqual([["设备已离线，检查连接后重试"], 0]);
  AppData.deviceMap.set("D", configured());
  act(notifyAllRecordsChanged);
  await wait(20);
  press("保存");
  expect(saves).toHaveLength(2);
  press("offline false");
  expect(has("保存")).toBe(false);
});

const RAMP = "时间范围 0~10 秒";
test.each<[string, string[], said: string[], stays: boolean, written?: Fields]>([
  [SN.ramp, ["0", "10"], [], false, { diming_delay_time_ch1: 0, diming_delay_time_ch2: 10 }],
  [SN.ramp, ["5", "11"], [RAMP], true],
  [SN.ramp, ["-1", "5"], [RAMP], true],
  [SN.ramp, ["5", "-"], [RAMP], true],
  [SN.ramp, ["11", ".5"], ["不能包含小数点"], false],
  [SN.ramp, ["", "5"], ["第一路不能为空"], true],
  [SN.oneKey, ["100"], [], false, { backlight_brightness_ch1: 100 }],
  [SN.oneKey, ["0"], ["1通道范围1~100"], false],
  [SN.oneKey, ["9."], ["不能包含小数点"], false],
  [SN.twoKeys, ["1", "2"], [], false, { backlight_brightness_ch1: 1, backlight_brightness_ch2: 2 }],
  [SN.twoKeys, ["1", "101"], ["2通道范围1~100"], false],
])("saving the settings of %s as %j shows the errors %j", async (sn, texts, errors, stays, written) => {
  await open(device(sn, { stateInfo: '{"configuration":{"backlight_brightness_ch1":0}}' }));
  if (!has("删除")) unfold();
  press("设置");
  const fields = screen.getAllByRole<HTMLInputElement>("textbox");
  expect(fields.map(({ value }) => value)).toEqual(texts.map(() => (sn === SN.ramp ? "5" : "25")));
  for (const [index, value] of texts.entries()) fireEvent.change(fields[index]!, { target: { value } });
  press("确定");
  expect([takeToasts(), screen.queryByRole("alertdialog") !== null]).toEqual([errors, stays]);
  const calls = vi.mocked(publishToConfigWithResult).mock.calls;
  expect(calls.map((call) => call.slice(0, 4))).toEqual(written ? [["G", "D", "write", written]] : []);
  if (!written) return;
  act(() => calls[0]![5]("超时，请重试"));
  expect(takeToasts()).toEqual(["设置失败"]);
});

test("a camera can be upgraded once, if a newer version is available", async () => {
  vi.mocked(callVendor).mockImplementation((_vendor, _token, _operation, _given, ok) =>
    ok({ message: "设备开始升级" }),
  );
  await open(device(SN.camera, { deviceKey: SN.camera }));
  if (!has("删除")) unfold();
  const [info] = sent.splice(0);
  expect(JSON.parse(info!.body!)).toEqual({ typecode: "KRVLeChange", deviceKey: SN.camera });
  act(() => info!.answer({ resultcode: "0" }, { model: "TP7", version: "2.800", canBeUpgrade: true }));
  act(() => sent[0]!.answer({ resultcode: "0" }, { token: "T" }));
  screen.getByText("2.800");
  press("立即升级");
  screen.getByText("确定要升级该设备吗？");
  press("确定");
  expect(vi.mocked(callVendor).mock.calls.map(([vendor, , operation, input]) => [vendor, operation, input])).toEqual([
    ["lechange", "upgradeLechangeDevice", expect.objectContaining({ deviceId: "12" })],
  ]);
  expect([takeToasts(), has("立即升级")]).toEqual([["设备开始升级"], false]);
});

test("the page of a gateway requests its version, and shows the changed record", async () => {
  const gateway = device(SN.gateway, { gatewayDeviceKey: undefined }) as DeviceRecord;
  AppData.gatewayMap.set("D", gateway);
  await open(gateway);
  expect(vi.mocked(publishGetGateWayInfo).mock.calls).toEqual([["D"]]);
  AppData.gatewayMap.set("D", { ...gateway, swVersion: "2.0" });
  act(() => notifyRecordChanged("g:D"));
  await wait(150);
  screen.getByText("2.0");
  AppData.gatewayMap.delete("D");
  act(() => notifyRecordChanged("g:D"));
  await wait(150);
  screen.getByText("2.0");
});

test("the pages of a device that was deleted on another phone close", async () => {
  const { stack, cover, top } = await open(configured());
  stack.push({ name: "", component: "KeyEditor" });
  cover();
  act(() => notifyRecordChanged("d:D"));
  await wait(150);
  expect(top()).toBe("KeyEditor");
  AppData.deviceMap.delete("D");
  act(() => notifyRecordChanged("d:D"));
  await wait(150);
  expect([takeToasts(), stack.routes().map(({ component }) => component)]).toEqual([["该设备已被删除"], ["Home"]]);
});
