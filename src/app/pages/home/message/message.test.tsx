// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import type { Fields } from "#app/base/records";
import { alarmObj, smokeAlarmObj } from "#app/catalogue/kinds/alarms";
import { AppData } from "#app/model/AppData";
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

/** The only call that is waiting, answered. */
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
  ["one that is over", { type: 1, secure_time: "2020-01-03 09:00:00" }, ["暂停推送", "解除报警"]],
  ["one that nobody can release", { type: "3" }, ["暂停推送"]],
  ["a siren's", { deviceKey: SIREN }, []],
  ["one of a device that is gone", { deviceKey: "1" }, []],
])("%s offers what its device can", (_, own, offered) => {
  open(MessageCenter);
  answerAlarms(smoke(own));
  const row = document.querySelector(".alarm")!;
  const released = own["secure_time"] ? "解除时间：09:00:00 2020-01-03" : "";
  expect(row.textContent).toContain(`报警时间：08:30:00 2020-01-02${released}smoke`);
  const buttons = [...row.querySelectorAll("button")];
  expect(buttons.map((button) => button.textContent || button.getAttribute("aria-label"))).toEqual(offered);
});

test.each([
  [undefined, { 4: "x", 5: TIME }, 1],
  [SMOKE, { 4: "x" }, 0],
])("the list of the device '%s' counts as read: %s", (deviceKey, marks, browsed) => {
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

test("a list that can't be loaded leaves the alarms unread", () => {
  const heard = vi.fn();
  const subscription = addListener("browseMessage", heard);
  const { unmount } = open(MessageCenter);
  answer({}, "500");
  expect(screen.queryByText("加载失败,点击重试")).not.toBeNull();
  unmount();
  expect(heard).not.toHaveBeenCalled();
  subscription.remove();
});

test("an alarm that a refresh brings has been seen as well", () => {
  open(MessageCenter);
  answerAlarms();
  press("暂无消息,点击刷新");
  advanceTimers(2000);
  answerAlarms(smoke());
  expect(fakeStorage.get("MessageCenterLastOne")).toBe(`{"5":"${TIME}"}`);
});

test("an alarm is released, and the list shows it", () => {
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
  // An alarm that comes meanwhile has the list loaded as well, and that answer is the one that counts.
  act(() => emit("receiveMessage"));
  const [reload, opened] = sent.splice(0);
  act(() => reload!.answer(undefined, { alarmInfoList: [] }));
  expect(screen.queryByText("正在解除警报")).toBeNull();
  act(() => opened!.answer(undefined, { alarmInfoList: [smoke({ secure_time: TIME })] }));
  screen.getByText(/解除时间：/);
});

test("a sensor's notifications pause", () => {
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

test("the whole list is cleared once it is confirmed", () => {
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

test("alarms without an id fill a second page as well", () => {
  open(EzvizAlarmCenter, { deviceKey: "cam" });
  const alarms = (from: number, count: number) =>
    Array.from({ length: count }, (_, place) => ({ time: TIME, content: `moves ${from + place}` }));
  answerAlarms(...alarms(0, 10));
  fireEvent.scroll(document.querySelector(".alarm")!.parentElement!);
  advanceTimers(1000);
  answerAlarms(...alarms(9, 4));
  expect(document.querySelectorAll(".alarm")).toHaveLength(13);
});

test("failed replacements are started again, each in its own way", () => {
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

test("a camera's alarms show what it saw, go alone, and leave the home's message mark as it is", () => {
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
