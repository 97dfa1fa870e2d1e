// @vitest-environment happy-dom
import { act, fireEvent, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { getLiveUrl, getRecordings, sendSpeech } from "#app/communication/cameras/Camera";
import { endSession } from "#app/model/session";
import { listCaptures } from "#app/platform/cameraAlbum";
import { openStream, type StreamHandlers } from "#app/platform/media/openStream";
import { openMicrophone } from "#app/platform/media/sound";
import { advanceTimers, answer, isTextShown, open, press, toasts } from "#app/testing/page";
import { CameraLivePage } from "./CameraLivePage";
import { CameraShotsPage } from "./CameraShotsPage";
import { CardVideosPage } from "./CardVideosPage";

vi.mock(import("#app/communication/cameras/Camera"), () => ({
  ...{ getLiveUrl: vi.fn(), getRecordings: vi.fn(), sendSpeech: vi.fn() },
  albumKey: () => "shelf",
}));
vi.mock(import("#app/platform/cameraAlbum"));
vi.mock(import("#app/platform/media/openStream"), () => ({ openStream: vi.fn() }));
vi.mock(import("#app/platform/media/sound"));

/** URLs of the running streams. */
let running: string[];
const stream = (): StreamHandlers => vi.mocked(openStream).mock.lastCall![1];
beforeEach(() => {
  running = [];
  vi.mocked(openStream).mockReset();
  vi.mocked(openStream).mockImplementation((address) => {
    running.push(address);
    let stop = () => {};
    const halt = () => {
      running = running.filter((other) => other !== address);
      stop();
    };
    const record = (done: (film: undefined) => void) => {
      stop = () => done(undefined);
      return { stop };
    };
    return { picture: null as never, mute() {}, record, halt, close: halt };
  });
});

function see(isSeen: boolean): void {
  vi.spyOn(document, "visibilityState", "get").mockReturnValue(isSeen ? "visible" : "hidden");
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
}

const params = { camera: { maker: "lechange", deviceId: "C1" }, title: "客厅摄像头" };
const answerLive = (address: string) => act(() => vi.mocked(getLiveUrl).mock.lastCall![1](address));

test("live video runs only while the page is visible, and never after it has closed", () => {
  const { unmount } = open(CameraLivePage, params);
  answerLive("one");
  expect(running).toEqual(["one"]);
  see(false);
  expect(running).toEqual([]);
  see(true);
  answerLive("two");
  expect(running).toEqual(["two"]);
  see(false);
  see(true);
  unmount();
  answerLive("late");
  expect(running).toEqual([]);
});

test("shows why a camera has no video, and can retry", () => {
  open(CameraLivePage, params);
  answer(getLiveUrl, "设备不在线");
  expect([toasts, isTextShown("设备不在线")]).toEqual([["设备不在线"], true]);
  const barred = () =>
    ["截图", "对讲", "录像"].filter((name) => screen.getByRole("button", { name }).matches(":disabled"));
  expect(barred()).toHaveLength(3);
  press("重试");
  answerLive("again");
  act(() => stream().playing());
  expect([barred(), isTextShown("设备不在线")]).toEqual([[], false]);
  act(() => stream().ended("lost"));
  expect(toasts).toEqual(["设备不在线", "视频播放失败，请重试"]);
});

test("offers no retry for a video that the phone can't play", () => {
  const hasRetry = () => screen.queryByRole("button", { name: "重试" }) !== null;
  const live = open(CameraLivePage, params);
  answerLive("one");
  act(() => stream().ended("unsupported"));
  expect([isTextShown("此手机无法播放该视频"), hasRetry()]).toEqual([true, false]);
  live.unmount();

  open(CardVideosPage, params);
  answer(getRecordings, [{ id: "a", address: "rtsp", begin: "2027-01-04 08:00:00", end: "2027-01-04 08:01:00" }]);
  press("08:00");
  act(() => stream().ended("lost"));
  expect(hasRetry()).toBe(true);
  press("重试");
  act(() => stream().ended("unsupported"));
  expect([isTextShown("此手机无法播放该视频"), hasRetry()]).toEqual([true, false]);
});

test.each([
  ["", true, true],
  ["no ", true, false],
  ["no ", false, true],
])("offers %sfull screen if the browser allows it: %s, and can enter it: %s", (no, fullscreenEnabled, canEnter) => {
  Object.defineProperty(document, "fullscreenEnabled", { value: fullscreenEnabled, configurable: true });
  if (canEnter) Element.prototype.requestFullscreen = vi.fn();
  open(CameraLivePage, params);
  expect(screen.queryAllByRole("button", { name: "全屏" })).toHaveLength(no ? 0 : 1);
  Reflect.deleteProperty(document, "fullscreenEnabled");
  Reflect.deleteProperty(Element.prototype, "requestFullscreen");
});

test("after a logout, sends no speech, and doesn't tell the next user about a recording", async () => {
  vi.mocked(openMicrophone).mockImplementation((add) => {
    add(new Uint8Array(100));
    return { close() {} };
  });
  for (const isLoggedOut of [false, true]) {
    vi.mocked(sendSpeech).mockClear();
    toasts.length = 0;
    const { unmount } = open(CameraLivePage, params);
    answerLive("one");
    act(() => stream().playing());
    press("对讲");
    press("录像");
    if (isLoggedOut) endSession();
    unmount();
    await new Promise((done) => setTimeout(done));
    expect([vi.mocked(sendSpeech).mock.calls.length, toasts]).toEqual(isLoggedOut ? [0, []] : [1, ["保存失败"]]);
  }
});

test("shows an error if a snapshot can't be taken", async () => {
  open(CameraLivePage, params);
  answerLive("one");
  act(() => stream().playing());
  press("截图");
  await vi.waitFor(() => expect(toasts).toEqual(["保存失败"]));
});

test("shows an error instead of an empty album if the snapshots can't be read", async () => {
  vi.mocked(listCaptures).mockRejectedValueOnce(new Error("no store"));
  vi.mocked(listCaptures).mockResolvedValueOnce([]);
  open(CameraShotsPage, { ...params, kind: "picture" });
  fireEvent.click(await screen.findByText("加载失败，点击重试"));
  await screen.findByText("暂无数据");
});

test("continues a paused recording where it was paused, and plays it to its end", () => {
  vi.useFakeTimers();
  open(CardVideosPage, params);
  const recording = (id: string, begin: string, end: string) => ({
    ...{ id, address: `rtsp-${id}` },
    ...{ begin: `2027-01-04 ${begin}`, end: `2027-01-04 ${end}` },
  });
  const list = [recording("a", "08:00:00", "08:01:00"), recording("b", "18:40:00", "18:40:10")];
  answer(getRecordings, list);
  expect(screen.getAllByText(/^\d\d:\d\d$/, { selector: "small" }).map((item) => item.textContent)).toEqual([
    "00:10",
    "01:00",
  ]);
  press("18:40");
  act(() => stream().playing());
  advanceTimers(4000);
  expect(isTextShown("00:04")).toBe(true);
  press("暂停播放");
  expect(running).toEqual([]);
  advanceTimers(9000);
  press("播放");
  expect(vi.mocked(openStream).mock.lastCall![2]).toBeCloseTo(4, 0);
  act(() => stream().playing());
  advanceTimers(5000);
  // The camera closes the stream a little too early.
  act(() => stream().ended("lost"));
  expect([toasts, screen.getAllByText("00:10").length]).toEqual([[], 3]);
  press("播放");
  expect(vi.mocked(openStream).mock.lastCall![2]).toBe(0);
});
