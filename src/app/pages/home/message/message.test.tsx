// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { alarmObj, smokeAlarmObj } from "#app/catalogue/kinds/alarms";
import { EzvizCameraObj } from "#app/catalogue/kinds/cameras";
import { AppData } from "#app/model/AppData";
import { shownAlarms } from "#app/platform/shownAlarms";
import { fakeStorage } from "#app/testing/fakeStorage";
import { sent } from "#app/testing/httpFake";
import { advanceTimers, open, press, toasts } from "#app/testing/page";
import { DeviceReplaceList } from "./DeviceReplaceList";
import { EzvizAlarmCenter } from "./EzvizAlarmCenter";
import { MessageCenter } from "./MessageCenter";

vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));

const SMOKE = "20000001";
const SIREN = "20000002";
const TIME = "2020-01-02 08:30:00";

/** Replies to the only pending request and returns it. */
function answer(body: Fields = {}, resultcode = "0") {
  const [call] = sent.splice(0);
  act(() => call!.answer({ resultcode }, body));
  const path = new URL(call!.url).pathname.replace(/^.*(?=\/user\/)/, "");
  return { call: `${call!.method} ${path}`, body: call!.body && JSON.parse(call!.body), headers: call!.headers };
}
const answerAlarms = (...alarmInfoList: Fields[]) => answer({ alarmInfoList });
const smoke = (own: Fields = {}): Fields => ({ id: 7, time: TIME, content: "smoke", deviceKey: SMOKE, ...own });

beforeEach(() => {
  flags.__login__ = true;
  vi.useFakeTimers();
  AppData.houseId = 5;
  AppData.deviceMap.set(SMOKE, { deviceKey: SMOKE, attachInfo: smokeAlarmObj });
  AppData.intercomMap.set(SIREN, { deviceKey: SIREN, attachInfo: alarmObj });
  sent.length = 0;
});

test.each<[string, Fields, string[]]>([
  ["a sensor's alarm", {}, ["暂停推送", "解除报警"]],
  ["an alarm that was released", { type: 1, secure_time: "2020-01-03 09:00:00" }, ["暂停推送", "解除报警"]],
  ["an alarm that can't be released", { type: "3" }, ["暂停推送"]],
  ["a siren's alarm", { deviceKey: SIREN }, []],
  ["an alarm of a deleted device", { deviceKey: "1" }, []],
])("%s has the buttons that its device supports", (_, own, offered) => {
  open(MessageCenter);
  answerAlarms(smoke(own));
  const row = document.querySelector(".alarm")!;
  const released = own["secure_time"] ? "解除时间：09:00:00 2020-01-03" : "";
  expect(row.textContent).toContain(`报警时间：08:30:00 2020-01-02${released}smoke`);
  const buttons = [...row.querySelectorAll("button")];
  expect(buttons.map((button) => button.textContent || button.getAttribute("aria-label"))).toEqual(offered);
});

test("the icon of an alarm is red, whatever its remark, and that of a camera's motion is as gray as a released alarm's", () => {
  AppData.deviceMap.set("cam", { deviceKey: "cam", attachInfo: EzvizCameraObj });
  open(MessageCenter);
  answerAlarms(smoke(), smoke({ remark: "{}" }), smoke({ deviceKey: "cam" }), smoke({ secure_time: TIME }));
  const [alarm, remarked, motion, released] = [...document.querySelectorAll<HTMLImageElement>(".alarm img")].map(
    ({ src }) => src,
  );
  expect([remarked === alarm, motion === alarm, motion === released]).toEqual([true, false, true]);
});

test.each([
  [undefined, { 4: "x", 5: TIME }, 1],
  [SMOKE, { 4: "x" }, 0],
])("after viewing the alarms of the device '%s', the seen times are %j", (deviceKey, marks, browsed) => {
  fakeStorage.set("MessageCenterLastOne", '{"4":"x"}');
  const heard = vi.fn();
  const subscription = addListener("browseMessage", heard);
  const { unmount } = open(MessageCenter, { deviceKey, isHideClearBtn: deviceKey !== undefined });
  const { call, headers } = answerAlarms(smoke({ time: `${TIME}.123` }), smoke({ id: 6, time: "2019-01-01 00:00:00" }));
  expect(call).toBe(deviceKey ? `GET /user/alarminfo/${SMOKE}` : "PUT /user/alarminfo/getlist/");
  expect(headers).toMatchObject({ pageNum: "1", pageSize: "10" });
  expect(JSON.parse(fakeStorage.get("MessageCenterLastOne")!)).toEqual(marks);
  expect(screen.queryAllByText("清空")).toHaveLength(browsed);
  unmount();
  expect(heard).toHaveBeenCalledTimes(browsed);
  subscription.remove();
});

test("the alarms stay unread if the list can't be loaded", () => {
  const heard = vi.fn();
  const subscription = addListener("browseMessage", heard);
  const { unmount } = open(MessageCenter);
  answer({}, "500");
  expect(screen.queryByText("加载失败,点击重试")).not.toBeNull();
  unmount();
  expect(heard).not.toHaveBeenCalled();
  subscription.remove();
});

test("an opened alarm stays above the message list until the list contains it, a later one until the user taps it", () => {
  const add = (content: string) => act(() => shownAlarms.add({ title: "报警信息", content, extras: {} }));
  const contents = () => shownAlarms.now().map(({ content }) => content);
  add("smoke");
  open(MessageCenter);
  answer({}, "1");
  press("加载失败,点击重试");
  advanceTimers(2000);
  answerAlarms(...Array.from({ length: 10 }, (_, id) => ({ id, time: TIME, content: "moves" })));
  expect(contents()).toEqual(["smoke"]);
  fireEvent.scroll(document.querySelector(".alarm")!.parentElement!);
  advanceTimers(1000);
  answerAlarms(smoke({ id: 11 }), smoke({ id: 12, content: "gas" }));
  expect(contents()).toEqual([]);

  add("gas");
  act(() => emit("androidPush", '{"type":4,"deviceKey":"cam"}'));
  expect(contents()).toEqual(["gas"]);
  act(() => emit("androidPush", "{}"));
  expect(contents()).toEqual([]);
});

test.each([
  { lists: "messages from before it", count: 10, sent: "2020-01-02T09:00:00", stays: 0 },
  { lists: "only newer messages", count: 10, sent: "2020-01-02T08:00:00", stays: 1 },
  { lists: "all messages, without it", count: 9, sent: "2020-01-02T08:00:00", stays: 0 },
  { lists: "all messages, but not yet this new one", count: 9, sent: new Date().toISOString(), stays: 1 },
  { lists: "only an older one with its text", count: 9, content: "fire", sent: new Date().toISOString(), stays: 1 },
])("$stays opened alarms stay above the message center if it lists $lists", (row) => {
  const { count, content = "moves", sent: time, stays } = row;
  shownAlarms.clear();
  shownAlarms.add({ title: "报警信息", content: "fire", extras: {}, time: new Date(time).getTime() });
  open(MessageCenter);
  expect(shownAlarms.now()).toHaveLength(1);
  answerAlarms(...Array.from({ length: count }, (_, id) => ({ id, time: TIME, content })));
  expect(shownAlarms.now()).toHaveLength(stays);
});

test("an opened alarm that the message center lacks closes at the end of the list, but not if the next page fails", () => {
  for (const [failure, stays] of [
    ["500", 1],
    ["0", 0],
  ] as const) {
    shownAlarms.clear();
    shownAlarms.add({
      title: "报警信息",
      content: "fire",
      extras: {},
      time: new Date("2020-01-02T08:00:00").getTime(),
    });
    const { unmount } = open(MessageCenter);
    answerAlarms(...Array.from({ length: 10 }, (_, id) => ({ id, time: TIME, content: "moves" })));
    fireEvent.scroll(document.querySelector(".alarm")!.parentElement!);
    advanceTimers(1000);
    expect(shownAlarms.now()).toHaveLength(1);
    answer({ alarmInfoList: [] }, failure);
    expect(shownAlarms.now()).toHaveLength(stays);
    unmount();
  }
});

test("an opened alarm that the cloud lists late stays while the user loads older messages", () => {
  shownAlarms.clear();
  shownAlarms.add({ title: "报警信息", content: "fire", extras: {}, time: Date.now() });
  open(MessageCenter);
  answerAlarms(...Array.from({ length: 10 }, (_, id) => ({ id, time: TIME, content: "moves" })));
  advanceTimers(120_000);
  fireEvent.scroll(document.querySelector(".alarm")!.parentElement!);
  advanceTimers(1000);
  answerAlarms({ id: 11, time: TIME, content: "moves" });
  expect(shownAlarms.now()).toHaveLength(1);
});

test("an alarm that a refresh has loaded is marked as seen, too", () => {
  open(MessageCenter);
  answerAlarms();
  press("暂无消息,点击刷新");
  advanceTimers(2000);
  answerAlarms(smoke());
  expect(fakeStorage.get("MessageCenterLastOne")).toBe(`{"5":"${TIME}"}`);
});

test("releases an alarm and shows this in the list", () => {
  open(MessageCenter);
  answerAlarms(smoke());
  press("解除报警");
  expect(answer({}, "5000")).toMatchObject({ call: "PUT /user/defence/alarmclean", body: { id: "7" } });
  expect(toasts).toEqual(["解除失败，重试"]);

  press("解除报警");
  answer();
  advanceTimers(999);
  screen.getByText("正在解除警报");
  advanceTimers(1);
  // A new alarm also reloads the list, and the reply to the later request is the one that counts.
  act(() => emit("receiveMessage"));
  const [reload, opened] = sent.splice(0);
  act(() => reload!.answer(undefined, { alarmInfoList: [] }));
  expect(screen.queryByText("正在解除警报")).toBeNull();
  act(() => opened!.answer(undefined, { alarmInfoList: [smoke({ secure_time: TIME })] }));
  screen.getByText(/解除时间：/);
});

test("pauses the notifications of a sensor", () => {
  open(MessageCenter);
  answerAlarms(smoke());
  press("暂停推送");
  press("30分钟后");
  expect(answer()).toMatchObject({
    call: "PUT /user/device/update",
    body: { deviceKey: SMOKE, push_delay_time: 1800 },
  });
  expect(toasts).toEqual(["该设备将在30分钟后继续进行推送"]);
});

test("clears the whole list after a confirmation", () => {
  open(MessageCenter);
  answerAlarms(smoke());
  press("清空");
  press("取消");
  expect(sent).toEqual([]);
  press("清空");
  press("确定");
  expect(answer().call).toBe("DELETE /user/alarminfo/delete");
  screen.getByText("暂无消息,点击刷新");
  press("清空");
  expect(toasts).toEqual(["清空成功", "消息已经被清空了"]);
  expect(sent).toEqual([]);
});

test("loads a second page of alarms without ids, and skips duplicates", () => {
  open(EzvizAlarmCenter, { deviceKey: "cam" });
  const alarms = (from: number, count: number) =>
    Array.from({ length: count }, (_, place) => ({ time: TIME, content: `moves ${from + place}` }));
  answerAlarms(...alarms(0, 10));
  fireEvent.scroll(document.querySelector(".alarm")!.parentElement!);
  advanceTimers(1000);
  answerAlarms(...alarms(9, 4));
  expect(document.querySelectorAll(".alarm")).toHaveLength(13);
});

test("lists replacements by result, and restarts failed ones of devices and gateways", () => {
  open(DeviceReplaceList);
  screen.getByText(/没有失败设备/);
  const entry = { id: 9, oldDeviceKey: "1", newDeviceKey: "2", oldDeviceName: "old", newDeviceName: "new", flag: "2" };
  const failed = {
    list: [
      { ...entry, type: 0 },
      { ...entry, type: "1", newDeviceKey: "3" },
    ],
  };
  expect(answer(failed).headers).toMatchObject({ flag: "2", pageNum: "1", pageSize: "1000" });

  press("重新替换");
  expect(answer()).toMatchObject({ call: "POST /user/gateway/replacement", headers: { flag: "0", replaceId: "" } });
  expect([toasts, [...AppData.replaceList]]).toEqual([["后台正在替换"], ["2"]]);
  answer(failed);
  press("继续替换");
  const again = { call: "POST /user/device/replacement", headers: { flag: "1", replaceId: "9" } };
  expect(answer({}, "5000")).toMatchObject(again);
  expect(sent).toEqual([]);
  act(() => emit("deviceGatewayReplace", {}));
  expect(answer(failed).headers).toMatchObject({ flag: "2" });

  fireEvent.click(screen.getByRole("tab", { name: "成功" }));
  screen.getByText(/没有成功设备/);
  advanceTimers(100);
  const [late] = sent.splice(0);
  fireEvent.click(screen.getByRole("tab", { name: "失败" }));
  expect(screen.getAllByText("old")).toHaveLength(2);
  act(() => late!.answer(undefined, { list: [{ ...entry, flag: 1, type: 1 }] }));
  expect(screen.getAllByText("old")).toHaveLength(2);
  fireEvent.click(screen.getByRole("tab", { name: "成功" }));
  expect(screen.getAllByText("old")).toHaveLength(1);
  expect(screen.queryByText("继续替换")).toBeNull();
});

test("a camera's alarms have photos, are deleted separately, and don't mark the home's messages as read", () => {
  const browsed = vi.fn();
  addListener("browseMessage", browsed);
  fakeStorage.set("MessageCenterLastOne", "{}");
  const { unmount } = open(EzvizAlarmCenter, { deviceKey: "cam" });
  const seen = (url: unknown) => JSON.stringify({ body: { pictureList: [{ url }] } });
  const remarks = [seen("https://pictures/1.jpg"), seen(3), '{"body":{"pictureList":7}}', '{"body":null}', "no JSON"];
  const { headers } = answerAlarms(...remarks.map((remark, id) => ({ id, remark, time: TIME, content: "moves" })));
  expect(headers).toMatchObject({ pageNum: "1", pageSize: "10", deviceKey: "cam" });
  expect([document.querySelectorAll(".alarm").length, document.querySelectorAll(".alarm img").length]).toEqual([5, 1]);

  press("截图");
  expect([...document.querySelectorAll("img")].map(({ src }) => src)).toEqual(Array(2).fill("https://pictures/1.jpg"));
  fireEvent.click(document.querySelector(".dim")!);
  press("清空");
  press("确定");
  expect(answer()).toMatchObject({ call: "DELETE /user/alarminfo/delete", headers: { deviceKey: "cam" } });
  expect([toasts, document.querySelectorAll(".alarm").length]).toEqual([["清空成功"], 0]);
  press("清空");
  expect([toasts.at(-1), sent.length]).toEqual(["消息已经被清空了", 0]);
  unmount();
  expect([fakeStorage.get("MessageCenterLastOne"), browsed.mock.calls]).toEqual(["{}", []]);
});
