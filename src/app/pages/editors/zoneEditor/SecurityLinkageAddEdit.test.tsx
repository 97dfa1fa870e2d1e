// @vitest-environment happy-dom
import { act, fireEvent, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { creatObjForDevice } from "#app/automation/editorItem";
import type { DefenceRecord, Fields } from "#app/base/records";
import { onOffAction } from "#app/catalogue/actions";
import { describe } from "#app/catalogue/describe";
import { alarmObj } from "#app/catalogue/kinds/alarms";
import { multifunctionalGatewayObj } from "#app/catalogue/kinds/gateways";
import { intercomObj } from "#app/catalogue/kinds/intercoms";
import { fourStemNodeObj } from "#app/catalogue/kinds/stemNodes";
import {
  AddSecurityLink,
  DeleteSecurityLink,
  UpdateSecurityLink,
} from "#app/communication/requests/SecurityLinkageHttp";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { markPending } from "#app/model/pendingCommands";
import { session } from "#app/model/session";
import { pressBackKey } from "#app/navigation/backKey";
import type { SensorChoiceInputs } from "#app/pages/editors/zoneSensor/openSensorChoice";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, asksToSave, isTextShown, open, press, pressAndHold, toasts, type } from "#app/testing/page";
import type { ZoneDelayInputs } from "./openZoneDelay";
import { SecurityLinkageAddEdit } from "./SecurityLinkageAddEdit";

vi.mock(import("#app/communication/requests/SecurityLinkageHttp"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));

const LEAVING = "您将要退出此(安防配置)页面，是否保存对此页面的修改？";
const KINDS = {
  node: fourStemNodeObj,
  siren: alarmObj,
  lamp: describe<Fields>({ picture: "d_on_lamp", scene: onOffAction(0, "power") }),
};

const write = (deviceKey: string, action: Fields) => ({
  sort: "0",
  type: "controlDevice" as const,
  deviceKey,
  cmd: "write" as const,
  function: action,
});
const contact = (channel: number) => ({ deviceKey: "node", function: { button_id: channel, state: 1 } });
const presence = (deviceKey: string) => ({ deviceKey, function: { people: true } });
const sound = (deviceKey: string, field: string, isOn: boolean) => ({ deviceKey, function: { [field]: isOn } });

/** A zone from the cached home, in which numbers are strings. */
const WINDOWS: DefenceRecord = {
  defenceId: 12,
  defenceType: 0,
  defaultDefence: "1",
  defenceCode: "1700000000000",
  alias: "门窗",
  state: "disable",
  delayTime: "90",
  alarmDelayTime: "90",
  sensorList: [contact(3), presence("gone"), contact(1)],
  alarmList: [
    write("gateway", { alarm: true }),
    write("siren", { switch_ch1: false }),
    write("lamp", { power: true }),
    sound("unit", "switch_ch1", true),
  ],
};

const edit = (defence?: DefenceRecord) => open(SecurityLinkageAddEdit, defence && { defence });
const back = () => act(() => void pressBackKey());
const updated = (): Fields => vi.mocked(UpdateSecurityLink).mock.lastCall![0];
const added = (): Fields => vi.mocked(AddSecurityLink).mock.lastCall![0];

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.houseId = 7;
  AppData.roomMap.set("1", { roomId: 1, roomName: "hall" });
  for (const [deviceKey, attachInfo] of Object.entries(KINDS)) {
    AppData.deviceMap.set(deviceKey, { deviceKey, alias: deviceKey, roomId: 1, attachInfo });
  }
  const gateway = { deviceKey: "gateway", alias: "gateway", attachInfo: multifunctionalGatewayObj };
  AppData.gatewayMap.set("gateway", gateway);
  AppData.intercomMap.set("unit", { deviceKey: "unit", alias: "unit", attachInfo: intercomObj });
  AppData.defenceMap.set("12", structuredClone(WINDOWS));
});

test("saving a zone adds the commands that end the alarm, and keeps its current state and the changes of another phone", () => {
  const { top, stack } = edit(AppData.defenceMap.get("12"));
  expect([isTextShown("普通防区"), isTextShown("不可撤防"), isTextShown("1 分 30 秒"), isTextShown("1路 3路")]).toEqual(
    [true, false, true, true],
  );
  type("请输入名称", "门");
  press(/^添加 如果/);
  const { selectDeviceList, getCondition } = top().params as unknown as SensorChoiceInputs;
  act(() => {
    getCondition([
      ...selectDeviceList,
      { ...creatObjForDevice(AppData.deviceMap.get("siren")!), ...presence("siren") },
    ]);
    stack.pop();
  });
  const sensorList = [...WINDOWS.sensorList!, presence("lamp")];
  AppData.defenceMap.set("12", { ...WINDOWS, state: "enable", delayTime: "120", sensorList });
  press("保存");
  expect(updated()).toEqual({
    houseId: 7,
    defenceType: 0,
    defaultDefence: 1,
    defenceId: 12,
    defenceCode: "1700000000000",
    alias: "门",
    state: "enable",
    sensorList: [presence("lamp"), contact(3), contact(1), presence("siren")],
    alarmList: WINDOWS.alarmList,
    releaseList: [
      sound("gateway", "alarm", false),
      sound("siren", "switch_ch1", true),
      sound("unit", "switch_ch1", false),
    ],
    delayTime: 120,
    alarmDelayTime: 120,
  });
  answer(UpdateSecurityLink, "网络请求失败");
  expect([toasts, top().name]).toEqual([["网络请求失败"], "page"]);
  press("保存");
  answer(UpdateSecurityLink);
  expect(top().name).toBe("below");
});

test("a new zone is armed immediately, and a 24-hour zone has no delay", () => {
  vi.useFakeTimers({ now: 1_800_000_000_000 });
  const { top, stack } = edit();
  const choose = (name: RegExp, use: (params: unknown) => void) => {
    press(name);
    act(() => {
      use(top().params);
      stack.pop();
    });
  };
  press("保存");
  choose(/^添加 如果/, (params) => {
    const node = creatObjForDevice(AppData.deviceMap.get("node")!);
    (params as SensorChoiceInputs).getCondition([{ ...node, selectedChanelList: [contact(2).function] }]);
  });
  press("保存");
  type("请输入名称", "五个汉字名");
  press("保存");
  expect(toasts).toEqual(["请添加触发条件", "请输入安防联动名称", "安防最大长度为4个汉字或8个字母"]);
  type("请输入名称", "garden 1");
  choose(/设置延时时间/, (params) => (params as ZoneDelayInputs).settingDelayTime(2, 0));
  expect(isTextShown("2 分 0 秒")).toBe(true);
  press("不可撤防");
  expect(isTextShown("设置延时时间")).toBe(false);
  press("保存");
  const expected = { defenceId: 1, defenceCode: 1_800_000_000_000, state: "enable", defaultDefence: 0, delayTime: 0 };
  expect(added()).toMatchObject({ ...expected, alarmDelayTime: 0, alarmList: [], releaseList: [] });
  expect(added()["sensorList"]).toEqual([contact(2)]);

  // After a lost reply the zone may have been added.
  answer(AddSecurityLink, "网络请求失败");
  vi.advanceTimersByTime(5000);
  press("保存");
  answer(InitDataAfterConnect);
  expect(added()).toMatchObject(expected);
  answer(AddSecurityLink, "网络请求失败");
  session.outdated = true;
  press("保存");
  session.outdated = false;
  expect([toasts.at(-1), vi.mocked(AddSecurityLink).mock.calls.length]).toEqual(["数据加载中", 2]);
  AppData.defenceMap.set("40", { ...added(), defenceId: 40, defenceCode: "1800000000000", state: "disable" });
  type("请输入名称", "garden 2");
  press("保存");
  expect(updated()).toMatchObject({ ...expected, defenceId: 40, defenceCode: "1800000000000", state: "disable" });
  expect([updated()["alias"], vi.mocked(AddSecurityLink).mock.calls.length]).toEqual(["garden 2", 2]);
});

test("a zone isn't saved while its state is unknown, because the request would arm or disarm it", () => {
  const zone = AppData.defenceMap.get("12")!;
  edit(zone);
  const arrive = markPending(zone);
  press("保存");
  arrive();
  session.outdated = true;
  press("保存");
  expect([toasts, vi.mocked(UpdateSecurityLink).mock.calls]).toEqual([["数据加载中", "数据加载中"], []]);
  session.outdated = false;
  press("保存");
  expect(updated()["state"]).toBe(WINDOWS.state);
});

test("a zone isn't saved if all its sensors were deleted", () => {
  edit(AppData.defenceMap.get("12"));
  AppData.deviceMap.delete("node");
  press("保存");
  expect([toasts, vi.mocked(UpdateSecurityLink).mock.calls]).toEqual([["请添加触发条件"], []]);
});

test("a zone that another phone has deleted can't be saved", () => {
  edit(AppData.defenceMap.get("12"));
  AppData.defenceMap.delete("12");
  press("保存");
  expect([toasts, vi.mocked(UpdateSecurityLink).mock.calls]).toEqual([["已在其他手机上删除，无法保存"], []]);
});

test("selecting the type of a new zone causes no unsaved-changes prompt, changing or deleting an action does", () => {
  const fresh = edit();
  press("不可撤防");
  press("返回");
  expect([fresh.top().name, isTextShown(LEAVING)]).toEqual(["below", false]);
  fresh.unmount();

  const { unmount } = edit(AppData.defenceMap.get("12"));
  fireEvent.click(within(screen.getByRole("group", { name: "lamp" })).getByRole("button", { name: "关" }));
  expect(asksToSave()).toBe(true);
  unmount();

  vi.useFakeTimers();
  const { top } = edit(AppData.defenceMap.get("12"));
  pressAndHold(screen.getByRole("button", { name: "unit" }));
  expect(isTextShown("是否删除该条配置信息")).toBe(true);
  press("确定");
  expect(isTextShown("室内机")).toBe(false);
  back();
  expect([top().name, isTextShown(LEAVING)]).toEqual(["page", true]);
  press("不保存");
  expect([top().name, vi.mocked(UpdateSecurityLink).mock.calls]).toEqual(["below", []]);
});

test("deletes a zone after a confirmation", () => {
  const { top } = edit(AppData.defenceMap.get("12"));
  press("删除");
  press("确定");
  expect(vi.mocked(DeleteSecurityLink).mock.lastCall![0]).toBe(12);
  answer(DeleteSecurityLink);
  expect(top().name).toBe("below");
});
