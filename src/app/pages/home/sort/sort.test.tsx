// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { AttachInfo } from "#app/base/attachInfo";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { DeviceRecord, SceneRecord, VdeviceRecord } from "#app/base/records";
import { AppData, cleanMobileMemory } from "#app/model/AppData";
import { arrayToMap } from "#app/model/MapConvertTool";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { sent } from "#app/testing/httpFake";
import { advanceTimers, answerDialog, asksToSave, open as openPage, press, toasts } from "#app/testing/page";
import { reverseItems } from "#app/testing/reverseItems";
import { SortableList } from "#app/widgets/lists/SortableList";
import { CommonSceneSortPage } from "./CommonSceneSortPage";
import { RoomSceneDeviceSortPage } from "./RoomSceneDeviceSortPage";
import { RoomSortPage } from "./RoomSortPage";

vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));
vi.mock(import("#app/model/sqlCache"));
vi.mock(import("#app/widgets/lists/SortableList"), { spy: true });

function open(...page: Parameters<typeof openPage>) {
  const { unmount, top } = openPage(...page);
  return { unmount, top: () => top().name };
}
const names = () =>
  [...document.querySelectorAll("[aria-label], .dragged")].map(
    (button) => button.getAttribute("aria-label") ?? button.textContent,
  );
/** Replies to the last request. Returns the request's path and body. */
function answer(reply: unknown = {}, resultcode = "0") {
  const { url, body, answer } = sent.pop()!;
  act(() => answer({ resultcode }, reply));
  return [url.split("/").at(-1), body ? JSON.parse(body) : undefined];
}

beforeEach(() => {
  vi.useFakeTimers();
  flags.__login__ = true;
  cleanMobileMemory();
  sent.length = 0;
  AppData.roomMap = arrayToMap(
    [
      { roomId: "1", roomName: "hall" },
      { roomId: 2, roomName: "bath" },
    ],
    "roomId",
  );
});

test("rooms: saves the new order and loads it again, even if the page has closed", () => {
  const { unmount } = open(RoomSortPage);
  press("排序");
  reverseItems();
  press("完成");
  unmount();
  expect(sent).toHaveLength(0);
  advanceTimers(1000);
  expect(answer()).toEqual(["updateSequence", { type: 2, idList: [2, 1] }]);
  expect(answer({ roomList: [{ id: 2 }, { id: 1 }] })).toEqual(["list", undefined]);
  expect([...AppData.roomMap.keys()]).toEqual(["2", "1"]);
  expect(toasts).toEqual(["保存成功"]);
});

test("rooms: keeps the unsaved order after an error, and drops it on going back or when the rooms change", () => {
  const { top } = open(RoomSortPage);
  const sortMode = () => names().filter((name) => name !== "返回");
  press("排序");
  reverseItems();
  press("完成");
  advanceTimers(1000);
  answer({}, "1");
  expect([toasts.length, sortMode()]).toEqual([1, ["bath", "hall"]]);
  AppData.roomMap.set("3", { roomId: 3, roomName: "attic" });
  act(() => emit("room"));
  expect(sortMode()).toEqual(["hall", "bath", "attic"]);

  for (const leave of [() => press("返回"), () => act(() => void pressBackKey())]) {
    reverseItems();
    leave();
    expect([top(), sortMode()]).toEqual(["page", []]);
    press("排序");
    expect(sortMode()).toEqual(["hall", "bath", "attic"]);
  }
});

test("rooms: the back key first cancels a drag", () => {
  open(RoomSortPage);
  press("排序");
  fireEvent.keyDown(screen.getByRole("button", { name: "hall" }), { code: "Space" });
  expect(document.querySelector(".lifted")).not.toBeNull();
  act(() => void pressBackKey());
  expect(names()).toEqual(["返回", "hall", "bath"]);
  act(() => void pressBackKey());
  expect(names()).toEqual(["返回"]);
});

test("cancels a drag when another page opens on top", () => {
  const list = (covered: boolean) => (
    <CoveredContext value={covered}>
      <SortableList items={["hall"]} keyOf={String} nameOf={String} change={vi.fn()}>
        {String}
      </SortableList>
    </CoveredContext>
  );
  const { rerender } = render(list(false));
  const isHeld = () => screen.getByRole("button").getAttribute("aria-pressed") === "true";
  fireEvent.keyDown(screen.getByRole("button"), { code: "Space" });
  expect(isHeld()).toBe(true);
  rerender(list(true));
  expect(isHeld()).toBe(false);
});

const shown = { isShowHomePage: true } as AttachInfo;
const device = (deviceKey: string, fields: Partial<DeviceRecord> = {}): DeviceRecord => ({
  ...{ deviceKey, alias: deviceKey, attachInfo: shown, commonFlag: 2, stateInfo: "{}" },
  ...fields,
});
const channel = (vdeviceId: number): VdeviceRecord => ({
  ...{ vdeviceId, masterDeviceKey: "m", alias: `v${vdeviceId}`, attachInfo: shown, commonFlag: 2 },
  deviceInfo: device("m"),
});
const scene = (sceneId: number | string, fields: Partial<SceneRecord>): SceneRecord => ({
  ...{ sceneId, alias: `s${sceneId}`, flag: 0, state: "enable" },
  ...fields,
});

test("favorites: adds listed items that aren't favorites yet, and skips items without an id from the cloud", () => {
  const scenes = [scene("5", { roomId: "" }), scene(6, { commonFlag: 2 }), scene(7, { commonFlag: 2, roomId: 1 })];
  AppData.sceneMap = arrayToMap([...scenes, scene(9, {})], "sceneId");
  AppData.deviceMap = arrayToMap([device("1001"), device("ab12"), device("1002")], "deviceKey");
  AppData.vDeviceMap = arrayToMap([channel(8)], "vdeviceId");
  const { top } = open(CommonSceneSortPage);
  expect(names()).toEqual(["返回"]);
  const commonList = [
    { id: 31, type: 3, keyword: 7 },
    { id: 41, type: 4, keyword: "8" },
    { id: 11, type: 1, keyword: "ab12" },
    { id: 12, type: 1, keyword: "1002" },
  ];
  answer({ commonList });
  expect(names()).toEqual(["返回", "s7", "s5", "s6", "s9", "v8", "ab12", "1002", "1001"]);

  // Items that other phones have since deleted or removed must not be added again.
  AppData.sceneMap.delete("9");
  AppData.deviceMap.set("1002", device("1002", { commonFlag: 1 }));
  press("保存");
  const added = { commonList: [{ type: 3, keyword: 5, roomId: 0 }] };
  expect(answer({}, "1")).toEqual(["add", added]);
  expect([toasts.length, sent.length]).toEqual([1, 0]);
  press("保存");
  expect(answer({ commonList: [{ id: 32, type: 3, keyword: "5" }] })).toEqual(["add", added]);
  expect(answer()).toEqual(["updateSequence", { type: 1, idList: [31, 32, 41, 11] }]);
  expect(answer()[0]).toBe("list");
  expect(top()).toBe("page");
  advanceTimers(500);
  expect(top()).toBe("below");
});

test("favorites: doesn't save an empty order if the cloud has sent no ids", () => {
  AppData.deviceMap = arrayToMap([device("1001")], "deviceKey");
  open(CommonSceneSortPage);
  answer({}, "1");
  press("保存");
  expect(sent).toHaveLength(0);
  expect(toasts).toEqual(["排序失败", "排序失败"]);
});

test.each([true, false])("only a cloud login allows the user to sort the favorites (cloud login: %j)", (isCloud) => {
  flags.__login__ = isCloud;
  AppData.deviceMap = arrayToMap([device("1001")], "deviceKey");
  open(CommonSceneSortPage);
  if (isCloud) answer();
  expect(screen.getByRole("button", { name: "1001" }).closest("[inert]") === null).toBe(isCloud);
});

test("a room: saves the order of all its scenes and devices", () => {
  const currentDeviceList = [device("1001"), device("ab12"), channel(8)];
  const { top } = open(RoomSceneDeviceSortPage, { roomId: "1", currentDeviceList });
  reverseItems();
  press("保存");
  const commonList = [
    { type: 6, keyword: "8" },
    { type: 5, keyword: "ab12" },
    { type: 5, keyword: "1001" },
  ];
  expect(answer()).toEqual(["updateRoomSort", { commonList, roomId: 1 }]);
  advanceTimers(1000);
  expect(top()).toBe("below");

  cleanup();
  open(RoomSceneDeviceSortPage, { roomId: 1 });
  sent.length = 0;
  press("保存");
  expect([toasts.at(-1), sent.length]).toEqual(["还没有创建情景模式", 0]);
});

test("favorites: going back after a change asks whether to save", () => {
  AppData.sceneMap = arrayToMap([scene(6, { commonFlag: 2 }), scene(7, { commonFlag: 2 })], "sceneId");
  const { top } = open(CommonSceneSortPage);
  answer();
  expect(asksToSave()).toBe(false);
  reverseItems();
  expect(asksToSave()).toBe(true);
  answerDialog("不保存");
  expect(top()).toBe("below");
});

test("a room: going back after a change asks whether to save, also after a failed save", () => {
  const { top } = open(RoomSceneDeviceSortPage, { roomId: 1, currentDeviceList: [device("1001"), device("ab12")] });
  reverseItems();
  // The back key first cancels a drag.
  fireEvent.keyDown(screen.getByRole("button", { name: "1001" }), { code: "Space" });
  expect([asksToSave(), asksToSave()]).toEqual([false, true]);
  answerDialog("保存");
  expect(asksToSave()).toBe(false);
  answer({}, "1");
  expect([names().slice(1), asksToSave(), top()]).toEqual([["ab12", "1001"], true, "page"]);
  asksToSave();
  reverseItems();
  expect(asksToSave()).toBe(false);
  press("返回");
  expect(top()).toBe("below");
});
