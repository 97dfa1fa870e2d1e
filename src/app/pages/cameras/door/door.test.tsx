// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { openMonitorPage } from "#app/communication/sync/intercom/intercomService";
import { pressBackKey } from "#app/navigation/backKey";
import { ScreenStack } from "#app/navigation/stack";
import { openStream, type StreamEnd } from "#app/platform/media/openStream";
import { closeNotification, showNotification } from "#app/platform/notifications";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { advanceTimers, open, press, toasts } from "#app/testing/page";
import { DoorCallPage } from "./DoorCallPage";
import { DoorStationMonitorPage } from "./DoorStationMonitorPage";
import { openCalls } from "./openCalls";

const ring = vi.hoisted(() => ({ isAudible: Promise.resolve(true), end: vi.fn() }));
vi.mock(import("#app/platform/ringUser"), () => ({ ringUser: () => ring }));
vi.mock(import("#app/platform/notifications"), () => ({
  showNotification: vi.fn(async () => {}),
  closeNotification: vi.fn(async () => {}),
}));

vi.mock(import("#app/platform/media/openStream"));

vi.mock(import("#app/communication/sync/intercom/intercomService"), () => ({
  openMonitorPage: vi.fn(),
  cancelVideoRequest: vi.fn(),
}));

test("watches the selected station; closing the list without a selection changes nothing", () => {
  open(DoorStationMonitorPage);
  press("门口机一");
  fireEvent.click(screen.getByRole("option", { name: "围墙机三" }));
  press("围墙机三");
  fireEvent.click(document.querySelector(".dim")!);
  expect(screen.queryByRole("listbox")).toBeNull();
  press("监视");
  const [station, onBroadcastSent] = vi.mocked(openMonitorPage).mock.lastCall!;
  onBroadcastSent();
  expect([station, toasts]).toEqual([20003, ["正在尝试连接室内机，请点击重试"]]);
});

test("a new ring ignores taps at first", () => {
  vi.useFakeTimers();
  VLCPlayer.responseResult("monitorAnswered", true);
  open(DoorCallPage);
  const isReady = () => screen.getByRole("button", { name: "开锁", hidden: true }).closest("[inert]") === null;
  expect(isReady()).toBe(true);
  act(() => VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false));
  expect(isReady()).toBe(false);
  advanceTimers(900);
  expect(isReady()).toBe(false);
  advanceTimers(100);
  expect(isReady()).toBe(true);
  press("接听");
  expect(isReady()).toBe(true);
  act(VLCPlayer.finish);
});

test.each<[StreamEnd, shown: string]>([
  ["unsupported", "此手机无法播放该视频"],
  ["lost", "重试"],
])("a call whose video is %s shows %s", (reason, shown) => {
  vi.mocked(openStream).mockReturnValue({ picture: null, mute() {}, close() {} } as never);
  VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false);
  VLCPlayer.startPlaying();
  open(DoorCallPage);
  act(() => vi.mocked(openStream).mock.lastCall![1].ended(reason));
  const onVideo = document.querySelectorAll(".view > :not(video)");
  expect(Array.from(onVideo, (part) => part.textContent || part.getAttribute("aria-label"))).toEqual([shown]);
  act(VLCPlayer.finish);
});

test("shows one notification during a ring if the app is hidden or can't play the ring tone", async () => {
  openCalls(new ScreenStack(() => undefined));
  const visibility = vi.spyOn(document, "visibilityState", "get");
  for (const [silent, state] of [
    [true, "hidden"],
    [false, "visible"],
  ] as const) {
    vi.clearAllMocks();
    ring.isAudible = Promise.resolve(silent);
    visibility.mockReturnValue(state);
    VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false);
    VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false);
    await vi.waitFor(() => expect(showNotification).toHaveBeenCalled());
    const manner = { tag: "door", silent };
    expect(showNotification).toHaveBeenCalledExactlyOnceWith("门口机", "有人按门铃", { type: "door" }, manner);
    expect([ring.end.mock.calls.length, vi.mocked(closeNotification).mock.calls]).toEqual([0, []]);
    VLCPlayer.finish();
    await vi.waitFor(() => expect(closeNotification).toHaveBeenCalledExactlyOnceWith("door"));
    expect(ring.end).toHaveBeenCalledOnce();
  }
});

test("ignores taps and the back key right after a call has ended", () => {
  vi.useFakeTimers();
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "below", component: "below" });
  openCalls(stack);
  const below = document.body.appendChild(document.createElement("button"));
  const tapped = vi.fn();
  below.addEventListener("click", tapped);
  VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false);
  expect(stack.routes()).toHaveLength(2);
  VLCPlayer.finish();
  below.click();
  expect([stack.routes().length, tapped.mock.calls.length, pressBackKey()]).toEqual([1, 0, true]);
  advanceTimers(500);
  below.click();
  expect([tapped.mock.calls.length, pressBackKey()]).toEqual([1, false]);
  below.remove();
});

test("shows a new ring above an alarm that was opened over the previous call", () => {
  const stack = new ScreenStack(() => undefined);
  const names = () => stack.routes().map(({ name }) => name);
  stack.push({ name: "below", component: "below" });
  openCalls(stack);
  VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", true);
  stack.push({ name: "alarm", component: "alarm" });
  stack.surface();
  expect(names()).toEqual(["below", "DoorCallPage", "alarm"]);
  VLCPlayer.playVideoRtspUrl("rtsp://10.0.0.2/gate", false);
  expect(names()).toEqual(["below", "alarm", "DoorCallPage"]);
  VLCPlayer.finish();
});
