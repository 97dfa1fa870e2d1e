// @vitest-environment happy-dom
import { act, fireEvent, screen, within } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields, SceneRecord } from "#app/base/records";
import { onOffAction } from "#app/catalogue/actions";
import { describe } from "#app/catalogue/describe";
import { vLampObj } from "#app/catalogue/kinds/channels";
import { describeChannelMaster } from "#app/catalogue/kinds/switches";
import { AddScene, DelScene, UpdateScene } from "#app/communication/requests/SceneRequests";
import { InitDataAfterConnect } from "#app/communication/sync/InitDataAfterConnect";
import { AppData } from "#app/model/AppData";
import { session } from "#app/model/session";
import { pressBackKey } from "#app/navigation/backKey";
import type { ItemChoiceInputs } from "#app/pages/editors/itemChoice/openItemChoice";
import type { TimingListInputs } from "#app/pages/editors/timing/openTimingList";
import { logInToEmptyHome } from "#app/testing/logInToEmptyHome";
import { answer, isTextShown, open, press, pressAndHold, toasts, type } from "#app/testing/page";
import { SceneAddEdit } from "./SceneAddEdit";

vi.mock(import("#app/communication/requests/SceneRequests"));
vi.mock(import("#app/communication/sync/InitDataAfterConnect"));

const lamp = describe<Fields>({ picture: "d_on_lamp", scene: onOffAction(0, "power") });
const LEAVING = "您将要退出此(情景模式)页面，是否保存对此页面的修改？";

const stored = (deviceKey: string, power: boolean) => ({
  sort: "0",
  type: "controlDevice" as const,
  deviceKey,
  cmd: "write" as const,
  function: { power },
});
const zone = (defenceState: "enable" | "disable") => ({
  sort: "0",
  type: "defence" as const,
  defenceId: "5",
  defenceState,
});
const CLICK = { type: "click" };
const EVENING: SceneRecord = {
  sceneId: 501,
  houseId: 7,
  alias: "evening",
  flag: 0,
  state: "enable",
  roomId: 2,
  imageId: 25,
  commonFlag: 2,
  commonId: 9,
  sendType: 3,
  triggerList: [{ type: "timing", time: "0 30 7 * * *" }, CLICK],
  actionList: [stored("hall", true), stored("gone", true), stored("attic", false), zone("enable")],
};
/** The request body if the user has changed nothing. */
const UNCHANGED: Fields = {
  sceneId: 501,
  houseId: 7,
  alias: "evening",
  roomId: 2,
  imageId: 25,
  flag: 0,
  state: "enable",
  triggerList: [{ type: "timing", time: "0 30 7 * * *", status: "start" }, CLICK],
  actionList: [stored("hall", true), stored("attic", false), zone("enable")],
  sendType: 3,
  type: "0",
  commonFlag: 2,
};

const edit = (sceneData?: SceneRecord) => open(SceneAddEdit, sceneData && { sceneData });
const sent = (): Fields => vi.mocked(UpdateScene).mock.lastCall![0];
const choose = (group: string, text: string) =>
  fireEvent.click(within(screen.getByRole("group", { name: group })).getByRole("button", { name: text }));
const back = () => act(() => void pressBackKey());

beforeEach(() => {
  vi.clearAllMocks();
  logInToEmptyHome();
  AppData.houseId = 7;
  for (const [roomId, roomName] of [
    [1, "downstairs"],
    [2, "upstairs"],
  ] as const) {
    AppData.roomMap.set(String(roomId), { roomId, roomName });
  }
  AppData.deviceMap.set("hall", { deviceKey: "hall", alias: "hall", roomId: 1, attachInfo: lamp });
  AppData.deviceMap.set("attic", { deviceKey: "attic", alias: "attic", roomId: "2", attachInfo: lamp });
  AppData.defenceMap.set("5", { defenceId: 5, alias: "garden" });
  AppData.sceneMap.set("501", structuredClone(EVENING));
});

test("saving a scene keeps what the user didn't edit, and the edits are kept if saving fails", () => {
  const { top } = edit(AppData.sceneMap.get("501"));
  press("保存");
  expect(sent()).toEqual(UNCHANGED);
  answer(UpdateScene, "网络请求失败");
  expect([toasts, isTextShown("正在保存")]).toEqual([["网络请求失败"], false]);

  choose("attic", "开");
  choose("garden", "撤防");
  press("保存");
  const changed = { ...UNCHANGED, actionList: [stored("hall", true), stored("attic", true), zone("disable")] };
  expect(sent()).toEqual(changed);
  answer(UpdateScene, "网络请求失败");
  press("保存");
  expect([sent(), AppData.sceneMap.get("501")]).toEqual([changed, EVENING]);
  answer(UpdateScene);
  expect(top().name).toBe("below");
});

test("a save keeps what another phone has saved since the editor was opened, also for other devices", () => {
  edit(AppData.sceneMap.get("501"));
  const elsewhere = { alias: "night", state: "disable" };
  const actionList = [stored("hall", true), stored("attic", true), zone("enable")];
  AppData.sceneMap.set("501", { ...EVENING, ...elsewhere, actionList });
  choose("hall", "关");
  choose("garden", "撤防");
  press("保存");
  const devices = [stored("hall", false), stored("attic", true)];
  const saved = { ...UNCHANGED, ...elsewhere, actionList: [...devices, zone("disable")] };
  expect(sent()).toEqual(saved);

  // Only the reply got lost: the scene already contains what is changed back now.
  answer(UpdateScene, "网络请求失败");
  AppData.sceneMap.set("501", { ...EVENING, ...saved } as SceneRecord);
  choose("garden", "布防");
  press("保存");
  expect(sent()).toEqual({ ...saved, actionList: [...devices, zone("enable")] });
});

test("asks before a save restores a device that another phone has removed from the scene", () => {
  edit(AppData.sceneMap.get("501"));
  const actionList = [stored("attic", true), zone("enable")];
  AppData.sceneMap.set("501", { ...EVENING, actionList });
  choose("hall", "关");
  press("保存");
  expect(UpdateScene).not.toHaveBeenCalled();
  press("确定");
  expect(sent()).toEqual({ ...UNCHANGED, actionList: [stored("attic", true), stored("hall", false), zone("enable")] });
});

test("a retry after a lost reply doesn't ask whether to replace what the first save has stored", () => {
  const master = { deviceKey: "switch", alias: "switch", attachInfo: describeChannelMaster(1, {}) };
  AppData.deviceMap.set("switch", master);
  const channel = { vdeviceId: 1, masterDeviceKey: "switch", type: 1, channel: 1, roomId: 1 };
  AppData.vDeviceMap.set("1", { ...channel, alias: "spot", attachInfo: vLampObj, deviceInfo: master });
  const spot = { ...stored("switch", true), function: { switch_ch1: true } };
  AppData.sceneMap.set("501", { ...EVENING, actionList: [spot] });
  edit(AppData.sceneMap.get("501"));
  choose("spot", "关");
  press("保存");
  answer(UpdateScene, "网络请求失败");
  AppData.sceneMap.set("501", { ...EVENING, ...sent() } as SceneRecord);
  press("保存");
  expect(UpdateScene).toHaveBeenCalledTimes(2);
});

test("a save keeps a timer that another phone has added since the editor was opened", () => {
  const { top, stack } = edit(AppData.sceneMap.get("501"));
  const timer = (hour: number) => ({ type: "timing" as const, time: `0 0 ${hour} * * *`, status: "start" as const });
  const [first, ...rest] = UNCHANGED["triggerList"];
  AppData.sceneMap.set("501", { ...EVENING, triggerList: [first, timer(22), ...rest] });
  press("定时");
  const { timingArray, getTriggerArray } = top().params as unknown as TimingListInputs;
  act(() => {
    getTriggerArray([...timingArray, timer(12)]);
    stack.pop();
  });
  press("保存");
  expect(sent()).toEqual({ ...UNCHANGED, triggerList: [first, timer(22), timer(12), CLICK] });
});

test("a save without a name changes nothing on the page, and the next one keeps what another phone has saved last", () => {
  edit(AppData.sceneMap.get("501"));
  type("输入名称", "");
  AppData.sceneMap.set("501", { ...EVENING, actionList: [stored("attic", true)] });
  press("保存");
  expect([toasts, isTextShown("hall")]).toEqual([["请输入情景模式名称"], true]);
  const actionList = [stored("hall", false)];
  AppData.sceneMap.set("501", { ...EVENING, actionList });
  type("输入名称", "night");
  press("保存");
  expect(sent()).toEqual({ ...UNCHANGED, alias: "night", actionList });
});

test("the page shows what is missing if two phones have deleted all actions between them", () => {
  const { top, stack } = edit(AppData.sceneMap.get("501"));
  press("添加设备");
  const { selectedDevice, getDeviceArray } = top().params as unknown as ItemChoiceInputs;
  act(() => {
    getDeviceArray([...selectedDevice], [], []);
    stack.pop();
  });
  AppData.sceneMap.set("501", { ...EVENING, actionList: [zone("enable")] });
  press("保存");
  expect([toasts, isTextShown("hall"), vi.mocked(UpdateScene).mock.calls]).toEqual([["请先添加设备"], false, []]);
});

test("doesn't save a scene while only the cached home is loaded, which is incomplete", () => {
  session.loaded = false;
  const old = AppData.sceneMap.get("501");
  AppData.deviceMap.delete("attic");
  edit(old);
  press("保存");
  expect([toasts, vi.mocked(UpdateScene).mock.calls]).toEqual([["数据加载中"], []]);

  AppData.deviceMap.set("attic", { deviceKey: "attic", alias: "attic", roomId: "2", attachInfo: lamp });
  AppData.sceneMap.set("501", { ...EVENING, alias: "night" });
  session.loaded = true;
  act(() => emit("startGetAlarmList", true));
  press("保存");
  expect(sent()).toEqual({ ...UNCHANGED, alias: "night" });
});

test("scenes are read-only after a gateway login, because a gateway has only a part of the home", () => {
  flags.__login__ = false;
  edit(AppData.sceneMap.get("501"));
  expect([isTextShown("保存"), screen.getByText("downstairs").closest("[inert]")]).toEqual([false, expect.anything()]);
});

test("removes devices and zones that are deleted while the editor is open, and opens scenes with missing fields", () => {
  AppData.sceneMap.set("501", { ...EVENING, alias: null, imageId: null } as never);
  edit(AppData.sceneMap.get("501"));
  AppData.deviceMap.delete("hall");
  AppData.defenceMap.delete("5");
  act(() => emit("device", { topic: "", data: "" }));
  press("保存");
  expect([toasts, screen.queryByText("hall")]).toEqual([["请输入情景模式名称"], null]);
  type("输入名称", "night");
  press("保存");
  expect(sent()).toEqual({ ...UNCHANGED, alias: "night", imageId: 0, actionList: [stored("attic", false)] });
});

test("switches all lamps of a room, removes one by a long press, and asks to save when leaving", () => {
  vi.useFakeTimers();
  AppData.deviceMap.set("attic", { ...AppData.deviceMap.get("attic")!, roomId: 1 });
  const { top } = edit(AppData.sceneMap.get("501"));
  back();
  expect(top().name).toBe("page");
  choose("downstairs", "关");
  pressAndHold(screen.getByRole("button", { name: /^hall/ }));
  expect(isTextShown("是否删除该条配置信息")).toBe(true);
  press("确定");
  back();
  expect(isTextShown(LEAVING)).toBe(true);
  fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name: "保存" }));
  expect(sent()["actionList"]).toEqual([stored("attic", false), zone("enable")]);
});

test("a new scene shows what is missing one by one, and belongs to the first room", () => {
  const { top } = edit();
  press("保存");
  press("添加设备");
  const { getDeviceArray } = top().params as { getDeviceArray(items: unknown[], zones: unknown[]): void };
  const garden = { type: "defence", defenceId: 5, name: "garden", deviceModel: {}, function: zone("enable") };
  act(() => getDeviceArray([], [garden]));
  press("保存");
  type("输入名称", "一二三四五六");
  press("保存");
  expect(toasts).toEqual(["请先添加设备", "请输入情景模式名称", "情景模式名最大长度为5个汉字或10个字母"]);
  type("输入名称", "一二三四五");
  press("保存");
  expect(vi.mocked(AddScene).mock.lastCall![0]).toEqual({
    houseId: 7,
    alias: "一二三四五",
    roomId: 1,
    imageId: 0,
    flag: 0,
    state: "enable",
    triggerList: [CLICK],
    actionList: [zone("enable")],
    sendType: 0,
    type: "0",
    commonFlag: 1,
  });
});

test("a retry after a lost reply updates the new scene if it was added, found by its name among the new records", () => {
  const twin = { ...EVENING, actionList: [zone("enable")] };
  const { top } = edit();
  press("添加设备");
  const { getDeviceArray } = top().params as { getDeviceArray(items: unknown[], zones: unknown[]): void };
  const garden = { type: "defence", defenceId: 5, name: "garden", deviceModel: {}, function: zone("enable") };
  act(() => getDeviceArray([], [garden]));
  type("输入名称", "evening");
  press("保存");
  answer(AddScene, "网络请求失败");
  for (const flag of [undefined, 1]) {
    if (flag) AppData.sceneMap.set("502", { ...twin, sceneId: 502, flag });
    press("保存");
    answer(InitDataAfterConnect);
    answer(AddScene, "refused");
  }
  expect([vi.mocked(AddScene).mock.calls.length, vi.mocked(UpdateScene).mock.calls]).toEqual([3, []]);
  type("输入名称", "night");
  press("保存");
  answer(InitDataAfterConnect, "no network");
  expect([toasts.at(-1), vi.mocked(AddScene).mock.calls.length]).toEqual(["no network", 3]);
  press("保存");
  // The notice about the new scene may be delayed, so it is found only after the home was loaded again. Another phone
  // has already changed the scene.
  AppData.sceneMap.set("503", { ...twin, sceneId: 503, actionList: [zone("disable")] });
  answer(InitDataAfterConnect);
  expect([vi.mocked(AddScene).mock.calls.length, sent()]).toEqual([
    3,
    expect.objectContaining({ sceneId: 503, alias: "night", actionList: [zone("disable")] }),
  ]);
});

test.each([
  // the scene's room, the rooms of the house, whether the switch is toggled, and the room that is sent
  ["a deleted room", 99, ["1", "2"], false, 1],
  ["no room", "", ["1", "2"], false, undefined],
  ["no room, then the first one", "", ["1", "2"], true, 1],
  ["a deleted room, if the house has no rooms left", 2, [""], false, undefined],
])("saves the room of a scene in %s", (_, roomId, rooms, isFlipped, expected) => {
  for (const key of ["1", "2"]) if (!rooms.includes(key)) AppData.roomMap.delete(key);
  AppData.sceneMap.set("501", { ...EVENING, roomId });
  edit(AppData.sceneMap.get("501"));
  if (isFlipped) fireEvent.click(screen.getByRole("switch", { name: "所属房间" }));
  press("保存");
  expect([sent()["roomId"], "roomId" in sent()]).toEqual([expected, expected !== undefined]);
});

test.each([
  // the icon id, and its position in the icon selection
  [17, 2],
  [25, 1],
])("replaces the icon %i of a scene by another one", (imageId, place) => {
  AppData.sceneMap.set("501", { ...EVENING, imageId });
  const { top } = edit(AppData.sceneMap.get("501"));
  press("选择图标");
  const { imageId: chosen, getImageId } = top().params as { imageId: number; getImageId(place: number): void };
  expect(chosen).toBe(place);
  act(() => getImageId(9));
  press("保存");
  expect(sent()["imageId"]).toBe(3);
});

test("deletes a scene after a confirmation", () => {
  const { top } = edit(EVENING);
  const remove = () => {
    press("删除");
    press("确定");
  };
  remove();
  answer(DelScene, "网络请求失败");
  expect([toasts, top().name]).toEqual([["删除失败"], "page"]);
  remove();
  press("保存");
  expect(UpdateScene).not.toHaveBeenCalled();
  answer(DelScene);
  expect(top().name).toBe("below");
});

test("leaves a scene that another phone has deleted, although the cloud rejects deleting it again", () => {
  const { top } = edit(EVENING);
  AppData.sceneMap.delete("501");
  press("删除");
  press("确定");
  answer(DelScene, "此场景已不存在");
  expect([toasts, top().name]).toEqual([[], "below"]);
});
