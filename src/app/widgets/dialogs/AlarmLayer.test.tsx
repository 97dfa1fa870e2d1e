// @vitest-environment happy-dom
import { act, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { pushClient } from "#app/platform/push";
import { shownAlarms } from "#app/platform/shownAlarms";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { advanceTimers, press } from "#app/testing/page";
import { AlarmLayer } from "./AlarmLayer";

const phone = vi.hoisted(() => ({
  isInFront: true,
  isHeard: true,
  isAllowed: true,
  notified: [] as unknown[],
  /** The extras that a tap on the last notification returns to the app. */
  tapExtras: undefined as unknown,
  receive: (_: Fields) => {},
}));
vi.mock(import("#app/platform/appState"), () => ({ isForeground: () => phone.isInFront }));
vi.mock(import("#app/platform/hostSettings"), () => ({ hostSettings: { push: {} } as never }));
vi.mock(import("#app/platform/pushSounds"), () => ({ playPushSound: async () => phone.isHeard }));
vi.mock(import("#app/platform/notifications"), () => ({
  askAtNextTap: () => () => {},
  async closeNotification() {
    phone.notified.length = 0;
  },
  mayNotify: () => phone.isAllowed,
  onNotificationTap: () => {},
  async showNotification(_: string, content: string, extras: unknown) {
    if (phone.isAllowed) phone.notified.push(content);
    phone.tapExtras = extras;
  },
}));
vi.mock(import("#app/platform/subscribeToPush"), () => ({
  subscribeToPush(_service: unknown, _alias: string, receive: typeof phone.receive) {
    phone.receive = receive;
    return () => {};
  },
}));

const alarm = async (content: string, extra: Fields = {}) =>
  act(async () => phone.receive({ title: "报警信息", content, ...extra }));
const texts = () => screen.queryAllByRole("button", { name: /报警信息/ }).map(({ textContent }) => textContent);

beforeEach(() => {
  Object.assign(phone, { isInFront: true, isHeard: true, isAllowed: true, notified: [] });
  shownAlarms.clear();
  pushClient.setAlias("home", () => {});
  render(<AlarmLayer />);
});

test.each([
  { isInFront: true, isHeard: true, isAllowed: true, notified: 0 },
  { isInFront: true, isHeard: false, isAllowed: true, notified: 1 },
  { isInFront: false, isHeard: true, isAllowed: true, notified: 1 },
  { isInFront: false, isHeard: true, isAllowed: false, notified: 0 },
])(
  "shows a card and $notified notifications for an alarm (app in foreground: $isInFront, sound played: $isHeard, notifications allowed: $isAllowed)",
  async (row) => {
    Object.assign(phone, row, { notified: [] });
    await alarm("有人");
    expect([texts().length, phone.notified.length]).toEqual([1, row.notified]);
  },
);

test("several missed alarms give one notification, which closes when the user has read or closed them all", async () => {
  phone.isHeard = false;
  await act(async () => {
    for (const content of ["有人", "有烟", "漏水"]) phone.receive({ title: "报警信息", content });
  });
  expect(phone.notified).toEqual(["漏水\n有烟\n有人"]);
  press("关闭");
  press("关闭");
  expect(phone.notified).toHaveLength(1);
  press("关闭");
  expect(phone.notified).toEqual([]);
});

test("a notification for several alarms opens the message center, also if the newest one alone would open nothing", async () => {
  phone.isHeard = false;
  const unknown = { type: 7 };
  await alarm("测试", { extras: unknown });
  expect(phone.tapExtras).toEqual(unknown);
  await alarm("有烟");
  await alarm("测试二", { extras: unknown });
  expect(phone.tapExtras).toEqual({});
});

test("the bar shows the newest alarm with its time, the text and number of the others, and the next one when the user closes it", async () => {
  const opened: unknown[] = [];
  const onOpened = (event: Event) => opened.push((event as CustomEvent).detail);
  pushClient.addEventListener("notificationOpened", onOpened);
  const number = new Date("2020-01-02T08:30:00").getTime();
  vi.useFakeTimers({ now: number });
  await alarm("车库有人", { number });
  await alarm("大厅有人", { number });
  await alarm("厨房有烟", { number: number + 1000 });
  await alarm("大厅有人", { number: number + 2000, extras: { type: 7 } });
  expect(texts()).toEqual(["报警信息 08:30:02 2020-01-02大厅有人厨房有烟 · 车库有人+2"]);
  press(/大厅有人/);
  expect([opened, texts().length]).toEqual([["{}"], 1]);
  press("关闭");
  expect(texts()).toEqual(["报警信息 08:30:01 2020-01-02厨房有烟车库有人+1"]);
  press("关闭");
  press("关闭");
  expect([opened.length, texts()]).toEqual([1, []]);
  pushClient.removeEventListener("notificationOpened", onOpened);
});

test("a keyboard's focus stays in the bar when a newer alarm arrives and when one of several is closed", async () => {
  const focused = () => document.querySelector("button:focus")?.textContent ?? "";
  const close = () => screen.getByRole("button", { name: "关闭" });
  await alarm("厨房有烟");
  await alarm("车库有人");
  expect(focused()).not.toContain("车库有人");
  close().focus();
  await alarm("大厅漏水");
  expect(focused()).toContain("大厅漏水");
  close().focus();
  await act(async () => close().click());
  expect(focused()).toContain("车库有人");
});

test.each([
  ["2020-01-02T08:30:59", ""],
  ["2020-01-02T09:20:00", " 50分钟前 ·"],
  ["2020-01-02T19:31:00", " 11小时前 ·"],
  ["2020-01-04T08:29:00", " 1天前 ·"],
])("at %s, the bar shows the age of an alarm of 2020-01-02T08:30:00 as '%s'", async (now, age) => {
  document.documentElement.lang = "zh-CN";
  const number = new Date("2020-01-02T08:30:00").getTime();
  vi.useFakeTimers({ now: number });
  await alarm("大厅有人", { number });
  advanceTimers(new Date(now).getTime() - number);
  expect(texts()).toEqual([`报警信息${age} 08:30:00 2020-01-02大厅有人`]);
});

test("camera motion has one card below the alarm bar, which shows the newest, closes after 6 s and is hidden during a door call", async () => {
  vi.useFakeTimers();
  await alarm("花园有人", { extras: { type: 4, deviceKey: "A" } });
  advanceTimers(5000);
  await alarm("客厅有人", { extras: { type: "5", deviceKey: "B" } });
  await alarm("花园防区报警");
  expect(texts()).toEqual(["报警信息花园防区报警", "报警信息客厅有人"]);
  act(() => VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false));
  expect(texts()).toEqual(["报警信息花园防区报警"]);
  act(VLCPlayer.finish);
  advanceTimers(5999);
  expect(texts()).toHaveLength(2);
  advanceTimers(1);
  expect(texts()).toEqual(["报警信息花园防区报警"]);
});
