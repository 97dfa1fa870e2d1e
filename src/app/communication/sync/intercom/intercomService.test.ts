import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { setToastRenderer } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp } from "#app/platform/udp";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import {
  allowDoorCalls,
  cancelVideoRequest,
  disableListener,
  openMonitorPage,
  startIntercomService,
} from "./intercomService";
import { sendKeepAlivePacket } from "./stationConnection";
import { controlFrame, StationCommand, soundFrame } from "./stationFrames";

vi.mock(import("#app/platform/udp"));

const UNIT = "192.168.1.9";
const RTSP = "rtsp://192.168.1.20/door";
const udp = { send: vi.fn(), close: vi.fn() };
const media = vi.fn<(step: string, ...given: unknown[]) => void>();
const toast = vi.fn();
const settled = vi.fn();
let logOut: () => void;

const hear = (data: Uint8Array, address = UNIT) =>
  vi.mocked(bindUdp).mock.lastCall![1].message({ address, port: 1, data });
const told = (code: number, rest?: number[], address?: string) => hear(controlFrame(code, rest), address);
const text = (words: string) =>
  Buffer.concat([Buffer.from(controlFrame(0).fill(4, 8, 9).subarray(0, 36)), Buffer.from(words)]);
const ring = (address?: string) => hear(text(`${RTSP}\0`), address);
const press = (command: string | Uint8Array) => emit("intercom_native_command", command);
const tick = (times = 1) => {
  for (let time = 0; time < times; time++) emit("wifi_state_change", "keepAlive");
};

/** Returns the frames sent since the last call: each with its command, or negative type, and its destination. */
function sent(): string[] {
  const frames = udp.send.mock.calls.splice(0) as [Uint8Array, number, string][];
  return frames.map(([frame, port, address]) => {
    const code = frame[8] === 3 ? frame[36]! + 256 * frame[37]! : -frame[8]!;
    return `${code} ${address}:${port}`;
  });
}
const commands = (...codes: number[]) => codes.map((code) => `${code} ${UNIT}:53882`);
const played = () => media.mock.calls.splice(0).map((call) => call.join(" "));
const SEARCH = "300 255.255.255.255:53880";
const SIGN = `300 ${UNIT}:53880`;
const STOPPED = ["stopPlaying", "stopRecording", "finish"];
const shown = (isAsked: boolean) => [
  "responseResult monitorStopped true",
  `playVideoRtspUrl ${RTSP} ${isAsked}`,
  "startPlaying",
];
const SHOWN = shown(false);

beforeEach(() => {
  vi.useFakeTimers();
  vi.resetAllMocks();
  vi.mocked(bindUdp).mockReturnValue(udp);
  for (const name of Object.keys(VLCPlayer) as (keyof typeof VLCPlayer)[]) {
    vi.spyOn(VLCPlayer, name).mockImplementation((...given: unknown[]) => {
      media(name, ...given);
      // Each closed screen sends this, regardless of what closed it.
      if (name === "finish") press("closeActivity");
    });
  }
  setToastRenderer(toast);
  const all = { search: "255.255.255.255", to: 53880, from: 53880 };
  hostSettings.nearby = { hotspots: all, music: { ...all, talk: 1 }, intercom: { ...all, commands: 53882 } };
  AppData.intercomMap.clear();
  logOut = allowDoorCalls();
  startIntercomService();
});
afterEach(() => {
  emit("wifi_state_change", "enable");
  emit("wifi_state_change", "disable");
  emit("wifi_state_change", "enable");
  disableListener();
  vi.advanceTimersByTime(60_000);
  vi.useRealTimers();
});
addListener("SelectedIndex", settled);

/** Lets the station reply to the search, and clears the logs. */
function meet(): void {
  told(StationCommand.KEEP_ALIVE_ANSWER);
  sent();
  played();
}

test("searches for a station until one replies, and again after four missing replies in a row", () => {
  expect([sent(), played()]).toEqual([[SEARCH], ["getWifiState"]]);
  tick();
  expect(sent()).toEqual([SEARCH]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  tick(3);
  // A reply of any station is enough.
  told(StationCommand.KEEP_ALIVE_ANSWER, [], "192.168.1.10");
  tick(3);
  expect([sent(), udp.close.mock.calls.length]).toEqual([new Array(6).fill(SIGN), 0]);
  tick();
  expect([sent(), udp.close.mock.calls.length]).toEqual([[SIGN, SEARCH], 1]);
  expect(bindUdp).toHaveBeenCalledTimes(2);
});

test("the next keep-alive replaces a broken socket", () => {
  meet();
  vi.mocked(bindUdp).mock.lastCall![1].error(new Error("gone"));
  tick();
  expect([sent(), vi.mocked(bindUdp).mock.calls.length]).toEqual([[SEARCH], 2]);
});

test("a keep-alive frame after a notice doesn't count as a missing reply", () => {
  sendKeepAlivePacket();
  expect(sent()).toEqual([SEARCH]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  for (let time = 0; time < 9; time++) sendKeepAlivePacket();
  expect([sent(), udp.close.mock.calls.length]).toEqual([new Array(9).fill(SIGN), 0]);
});

test("ignores frames of devices that aren't stations of this house", () => {
  meet();
  const stranger = "192.168.1.66";
  ring(stranger);
  hear(soundFrame(Uint8Array.of(1)), stranger);
  for (const code of Object.values(StationCommand))
    if (code !== StationCommand.KEEP_ALIVE_ANSWER) told(code, [1], stranger);
  hear(text("rtsp://8.8.8.8/door"));
  expect([sent(), played()]).toEqual([[], []]);
  ring();
  played();
  for (const code of [StationCommand.STOP, StationCommand.DECLINE, StationCommand.ANSWER_CONFIRMED])
    told(code, [], stranger);
  expect(played()).toEqual([]);
});

test.each<[what: string, isUnit: boolean]>([
  ["an unknown device that claims to be a station", false],
  ["a call from another station of the house", true],
])("%s doesn't affect the current call", (_, isUnit) => {
  const other = "192.168.1.66";
  meet();
  if (isUnit) told(StationCommand.KEEP_ALIVE_ANSWER, [], other);
  vi.advanceTimersByTime(10_000);
  ring();
  press("accept");
  told(StationCommand.ANSWER_CONFIRMED);
  press("unlock");
  sent();
  played();
  told(StationCommand.KEEP_ALIVE_ANSWER, [], other);
  ring(other);
  expect(sent()).toEqual(isUnit ? [`1 ${other}:53882`] : []);
  told(StationCommand.UNLOCK_RESULT, [1], other);
  for (const code of [StationCommand.STOP, StationCommand.HANG_UP, StationCommand.MONITOR_STOP]) told(code, [], other);
  hear(soundFrame(Uint8Array.of(1)), other);
  press(Uint8Array.of(9));
  press("unlock");
  expect([sent(), played()]).toEqual([commands(-2, 20), []]);
  told(StationCommand.UNLOCK_RESULT, [1]);
  expect(played()).toEqual(["responseResult unlock true"]);
  press("hangup");
  press("closeActivity");
  told(StationCommand.ENDED);
  openMonitorPage(1, vi.fn());
  expect(sent()).toEqual(commands(8, 11));
});

test("after another station's call, requests video from the station that replies to keep-alive frames", () => {
  const other = "192.168.1.10";
  meet();
  told(StationCommand.KEEP_ALIVE_ANSWER, [], other);
  ring(other);
  press("callHangup");
  press("closeActivity");
  openMonitorPage(1, vi.fn());
  expect(sent()).toEqual([`1 ${other}:53882`, `2 ${other}:53882`, ...commands(11)]);
});

test.each<[what: string, lose: () => void]>([
  ["the host closes the socket", () => vi.mocked(bindUdp).mock.lastCall![1].error(new Error("gone"))],
  ["the station stops responding", () => tick(4)],
])("a call ends with a toast if %s", (_, lose) => {
  meet();
  ring();
  press("accept");
  told(StationCommand.ANSWER_CONFIRMED);
  played();
  lose();
  expect([played(), toast.mock.lastCall]).toEqual([STOPPED, ["与室内机的连接已断开"]]);
  tick();
  sent();
  // The station hasn't received the end of the call yet.
  told(StationCommand.KEEP_ALIVE_ANSWER, [], "192.168.1.10");
  expect(sent()).toEqual([]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  expect(sent()).toEqual(commands(8));
});

test.each<[what: string, ask: () => void]>([
  ["answering a call", () => [ring(), press("accept")]],
  ["requesting video", () => openMonitorPage(1, vi.fn())],
  [
    "requesting video again",
    () => {
      openMonitorPage(1, vi.fn());
      told(StationCommand.MONITOR_ANSWERED);
      told(StationCommand.MONITOR_STOP);
      press("monitorAgain");
    },
  ],
])("%s shows a toast if the station doesn't reply", (_, ask) => {
  meet();
  ask();
  expect(toast).not.toHaveBeenCalledWith("室内机没有回应");
  vi.advanceTimersByTime(5000);
  expect(toast).toHaveBeenLastCalledWith("室内机没有回应");
  played();
  press(Uint8Array.of(9));
  expect(sent()).not.toContain(commands(-2)[0]);
});

test("closing a video that has ended doesn't stop it on another phone", () => {
  meet();
  openMonitorPage(1, vi.fn());
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  told(StationCommand.MONITOR_STOP);
  sent();
  press("hangupMonitor");
  press("closeActivity");
  vi.advanceTimersByTime(500);
  expect(sent()).toEqual([]);
});

test("shows a call once, and repeats answering and hanging up until the station confirms them", () => {
  meet();
  ring();
  ring();
  expect([sent(), played()]).toEqual([commands(1, 1), SHOWN]);
  press(Uint8Array.of(9));
  press("accept");
  press(Uint8Array.of(9));
  vi.advanceTimersByTime(100);
  told(StationCommand.ANSWER_CONFIRMED);
  vi.advanceTimersByTime(500);
  expect([sent(), played()]).toEqual([commands(7, -2, 7), ["startRecording"]]);
  hear(soundFrame(Uint8Array.of(5, 6)));
  expect(played()).toEqual(["playAudio 5,6"]);
  // The station repeats the address, but the call has been answered already.
  ring();
  press("hangup");
  press("closeActivity");
  press(Uint8Array.of(9));
  vi.advanceTimersByTime(150);
  told(StationCommand.ENDED);
  vi.advanceTimersByTime(500);
  expect([sent(), played()]).toEqual([commands(1, 8, 8), ["stopPlaying", "stopRecording"]]);
  ring();
  expect(played()).toEqual(SHOWN);
});

test.each<[what: string, steps: () => void, codes: number[]]>([
  ["declining a call sends the end", () => press("callHangup"), [2, 2, 2]],
  ["closing the screen of a ringing call sends nothing", () => press("closeActivity"), []],
  [
    "closing the screen of an answered call sends the end",
    () => {
      press("accept");
      told(StationCommand.ANSWER_CONFIRMED);
      press("closeActivity");
    },
    [7, 8, 8, 8],
  ],
  [
    "hanging up before the station has confirmed the call sends both ends",
    () => {
      press("accept");
      press("hangup");
      press("closeActivity");
      told(StationCommand.ANSWER_CONFIRMED);
      told(StationCommand.ENDED);
    },
    [7, 2, 8],
  ],
  ["closing the page while a call rings sends nothing", disableListener, []],
  ["logging out while a call rings sends nothing", () => logOut(), []],
  [
    "logging out during a call closes its screen and sends the end",
    () => {
      press("accept");
      told(StationCommand.ANSWER_CONFIRMED);
      played();
      logOut();
      expect(played()).toEqual(["finish"]);
    },
    [7, 8, 8, 8],
  ],
  [
    "losing the network during a call closes its screen and the socket",
    () => {
      press("accept");
      told(StationCommand.ANSWER_CONFIRMED);
      emit("wifi_state_change", "disable");
      expect(played()).toEqual(["startRecording", ...STOPPED, "responseResult monitorStopped true"]);
      expect(udp.close).toHaveBeenCalledOnce();
    },
    [7, 8],
  ],
  [
    "closing the page during a call closes its screen and the socket",
    () => {
      press("accept");
      told(StationCommand.ANSWER_CONFIRMED);
      disableListener();
      expect(played()).toEqual(["startRecording", ...STOPPED]);
      expect(udp.close).toHaveBeenCalledOnce();
    },
    [7, 8],
  ],
])("%s", (_, steps, codes) => {
  meet();
  ring();
  sent();
  played();
  steps();
  vi.advanceTimersByTime(500);
  expect(sent()).toEqual(commands(...codes));
});

test("a new call after a lost connection isn't ended together with the previous call", () => {
  meet();
  ring();
  press("accept");
  told(StationCommand.ANSWER_CONFIRMED);
  vi.mocked(bindUdp).mock.lastCall![1].error(new Error("gone"));
  tick();
  sent();
  ring();
  told(StationCommand.KEEP_ALIVE_ANSWER);
  expect(sent()).toEqual(commands(1));
});

test("a call ends if another phone with the same host hangs up", () => {
  meet();
  ring();
  press("accept");
  told(StationCommand.ANSWER_CONFIRMED);
  played();
  told(StationCommand.ENDED);
  expect([played(), toast.mock.lastCall]).toEqual([STOPPED, ["通话已结束"]]);
  ring();
  expect(played()).toEqual(SHOWN);
});

test.each([
  ["the visitor leaves", StationCommand.DECLINE],
  ["the station stops", StationCommand.STOP],
  ["another phone answers", StationCommand.ANSWER_CONFIRMED],
])("a ringing call ends without a reply if %s, and the next call is shown", (_, code) => {
  meet();
  ring();
  sent();
  played();
  told(code);
  press("accept");
  expect([sent(), played().slice(0, 3)]).toEqual([[], STOPPED]);
  ring();
  expect(played()).toEqual(SHOWN);
});

test("sends the unlock command once, and reports the result only from the station's reply", () => {
  press("unlock");
  expect([sent(), played()]).toEqual([[SEARCH], ["getWifiState", "responseResult unlock false"]]);
  meet();
  told(StationCommand.UNLOCK_RESULT, [1]);
  press("unlock");
  vi.advanceTimersByTime(500);
  expect([sent(), played()]).toEqual([commands(20), []]);
  told(StationCommand.UNLOCK_RESULT, [1]);
  told(StationCommand.UNLOCK_RESULT, [1]);
  press("unlock");
  told(StationCommand.UNLOCK_RESULT, [2]);
  expect(played()).toEqual(["responseResult unlock true", "responseResult unlock false"]);
});

test("shows the video of an outdoor station, also again after the indoor station has ended it", () => {
  const searched = vi.fn();
  press("monitorAgain");
  openMonitorPage(20003, searched);
  expect([sent(), searched.mock.calls.length, settled.mock.calls.length]).toEqual([[SEARCH, SEARCH], 1, 0]);
  vi.advanceTimersByTime(50);
  expect(settled).toHaveBeenCalledExactlyOnceWith(-1);
  meet();
  openMonitorPage(20003, searched);
  expect([...udp.send.mock.lastCall![0].subarray(56)]).toEqual([0x23, 0x4e, 0, 0, 2, 0, 0, 0]);
  expect(toast).toHaveBeenLastCalledWith("正在请求连接");
  told(StationCommand.MONITOR_ANSWERED);
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  press("monitorAgain");
  expect([sent(), played()]).toEqual([commands(11, 12, 1), ["responseResult monitorAnswered true", ...shown(true)]]);
  told(StationCommand.MONITOR_STOP);
  press("monitorAgain");
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  expect([sent(), played().slice(2)]).toEqual([commands(26, 11, 12, 1), shown(true)]);
  press("hangupMonitor");
  press("closeActivity");
  vi.advanceTimersByTime(100);
  told(StationCommand.END_ACKNOWLEDGED);
  vi.advanceTimersByTime(500);
  expect(sent()).toEqual(commands(13, 13));
});

test("while no user is logged in, shows no calls and sends only keep-alive frames", () => {
  meet();
  logOut();
  played();
  ring();
  tick();
  expect([sent(), played()]).toEqual([[SIGN], []]);
  allowDoorCalls();
  ring();
  expect(played()).toEqual(SHOWN);
});

test("a canceled request for video doesn't open a screen, and doesn't hide the next call", () => {
  meet();
  openMonitorPage(1, vi.fn());
  cancelVideoRequest();
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  told(StationCommand.END_ACKNOWLEDGED);
  cancelVideoRequest();
  expect([sent(), played()]).toEqual([commands(11, 13), []]);
  ring();
  expect(played()).toEqual(SHOWN);
});

test("a call replaces the video of an outdoor station", () => {
  meet();
  openMonitorPage(1, vi.fn());
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  told(StationCommand.MONITOR_STOP);
  played();
  ring();
  press("accept");
  expect(played()).toEqual([...SHOWN, "startRecording"]);
});

test("shows calls again after the service was stopped and started", () => {
  meet();
  ring();
  disableListener();
  startIntercomService();
  meet();
  ring();
  expect(played()).toEqual(SHOWN);
});

test("shows a toast if the station is busy, but only after this phone's request", () => {
  meet();
  told(StationCommand.BUSY);
  expect(toast).not.toHaveBeenCalled();
  openMonitorPage(4, vi.fn());
  expect(udp.send.mock.lastCall![0][60]).toBe(1);
  told(StationCommand.BUSY);
  expect([toast.mock.lastCall, settled.mock.calls]).toEqual([["设备正忙"], [[-1]]]);
});

test.each<[what: string, then: () => void, isAsked?: boolean]>([
  ["a later call", () => vi.advanceTimersByTime(2000)],
  ...[StationCommand.MONITOR_STOP, StationCommand.STOP, StationCommand.DECLINE, StationCommand.HANG_UP].map(
    (code): [string, () => void] => [`a call after the command ${code}`, () => told(code)],
  ),
  [
    "the video that this phone requests",
    () => {
      openMonitorPage(1, vi.fn());
      told(StationCommand.MONITOR_ANSWERED);
    },
    true,
  ],
])("doesn't show the video that another phone requested, but shows %s", (_, then, isAsked = false) => {
  meet();
  told(StationCommand.MONITOR_ANSWERED);
  vi.advanceTimersByTime(3000);
  ring();
  expect([sent(), played()]).toEqual([[], []]);
  then();
  played();
  ring();
  expect(played()).toEqual(shown(isAsked));
});

test("without a network, sends nothing and shows a toast", () => {
  meet();
  emit("wifi_state_change", "disable");
  openMonitorPage(1, vi.fn());
  tick();
  expect([sent(), toast.mock.lastCall]).toEqual([[], ["请先连接与室内机相同的WiFi"]]);
  emit("wifi_state_change", "enable");
  expect(sent()).toEqual([SEARCH]);
  // In this network, the address may belong to another device.
  ring();
  expect(sent()).toEqual([]);
});
