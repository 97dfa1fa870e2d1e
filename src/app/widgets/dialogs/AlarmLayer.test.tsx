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
  receive: (_: Fields) => {},
}));
vi.mock(import("#app/platform/appState"), () => ({ isForeground: () => phone.isInFront }));
vi.mock(import("#app/platform/hostSettings"), () => ({ hostSettings: { push: {} } as never }));
vi.mock(import("#app/platform/pushSounds"), () => ({ playPushSound: async () => phone.isHeard }));
vi.mock(import("#app/platform/notifications"), () => ({
  askForNotifications: async () => {},
  mayNotify: () => phone.isAllowed,
  onNotificationTap: () => {},
  showNotification: async (_: string, content: string) => void (phone.isAllowed && phone.notified.push(content)),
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

test("alarms stay until the user taps them; a tap opens the alarm's page and removes all alarms that are listed there", async () => {
  const opened: unknown[] = [];
  const onOpened = (event: Event) => opened.push((event as CustomEvent).detail);
  pushClient.addEventListener("notificationOpened", onOpened);
  const other = { extras: { type: 7 } };
  for (const content of ["大厅有人", "厨房有烟", "大厅有人"]) await alarm(content);
  await alarm("车库有人", { extras: { deviceKey: "C" } });
  await alarm("花园有人", other);
  expect(texts()).toEqual(["报警信息大厅有人", "报警信息厨房有烟", "报警信息车库有人", "报警信息花园有人"]);
  press(/厨房有烟/);
  expect([opened, texts()]).toEqual([["{}"], ["报警信息花园有人"]]);
  press(/花园有人/);
  expect([opened.at(-1), texts()]).toEqual([JSON.stringify(other.extras), []]);
  await alarm("大厅有人");
  press("关闭");
  expect([opened.length, texts()]).toEqual([2, []]);
  pushClient.removeEventListener("notificationOpened", onOpened);
});

test("camera motion has one card below all alarms, which shows the newest, closes after 6 s and is hidden during a door call", async () => {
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

test("during a door call, only the alarm that arrived last is shown, even if its card was already open", async () => {
  for (const content of ["厨房有烟", "大厅有人"]) await alarm(content);
  act(() => VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false));
  expect(texts()).toEqual(["报警信息大厅有人"]);
  await alarm("厨房有烟");
  expect(texts()).toEqual(["报警信息厨房有烟"]);
  press("关闭");
  expect(texts()).toEqual(["报警信息大厅有人"]);
  act(VLCPlayer.finish);
});
