import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { addListener, emit } from "#app/base/events";
import { setToastRenderer } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { hostSettings } from "#app/platform/hostSettings";
import { bindUdp } from "#app/platform/udp";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import {
  allowDoorCalls,
  cancelRequest,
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

/** What was sent since the last look: the command of each frame, or the type of others, and where it went. */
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
      // A closed screen says so, whoever closed it.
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

/** The unit has been found; what was said until then is forgotten. */
function meet(): void {
  told(StationCommand.KEEP_ALIVE_ANSWER);
  sent();
  played();
}

test("a unit is looked for until one answers, and anew after the fourth silence in a row", () => {
  expect([sent(), played()]).toEqual([[SEARCH], ["getWifiState"]]);
  tick();
  expect(sent()).toEqual([SEARCH]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  tick(3);
  // Any unit's answer counts.
  told(StationCommand.KEEP_ALIVE_ANSWER, [], "192.168.1.10");
  tick(3);
  expect([sent(), udp.close.mock.calls.length]).toEqual([new Array(6).fill(SIGN), 0]);
  tick();
  expect([sent(), udp.close.mock.calls.length]).toEqual([[SIGN, SEARCH], 1]);
  expect(bindUdp).toHaveBeenCalledTimes(2);
});

test("a broken socket is replaced with the next sign of life", () => {
  meet();
  vi.mocked(bindUdp).mock.lastCall![1].error(new Error("gone"));
  tick();
  expect([sent(), vi.mocked(bindUdp).mock.calls.length]).toEqual([[SEARCH], 2]);
});

test("a notice about a unit sends a sign of life that nobody counts", () => {
  sendKeepAlivePacket();
  expect(sent()).toEqual([SEARCH]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  for (let time = 0; time < 9; time++) sendKeepAlivePacket();
  expect([sent(), udp.close.mock.calls.length]).toEqual([new Array(9).fill(SIGN), 0]);
});

test("a stranger's frames change nothing", () => {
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
  ["a stranger that calls itself a unit", false],
  ["another unit of the house that rings", true],
])("%s takes over nothing that goes on", (_, isUnit) => {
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

test("after another unit's call, a picture is asked for at the one that answers", () => {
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
  ["the host goes", () => vi.mocked(bindUdp).mock.lastCall![1].error(new Error("gone"))],
  ["the unit falls silent", () => tick(4)],
])("a talk ends with a word when %s", (_, lose) => {
  meet();
  ring();
  press("accept");
  told(StationCommand.ANSWER_CONFIRMED);
  played();
  lose();
  expect([played(), toast.mock.lastCall]).toEqual([STOPPED, ["与室内机的连接已断开"]]);
  tick();
  sent();
  // The unit couldn't hear that it is over.
  told(StationCommand.KEEP_ALIVE_ANSWER, [], "192.168.1.10");
  expect(sent()).toEqual([]);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  told(StationCommand.KEEP_ALIVE_ANSWER);
  expect(sent()).toEqual(commands(8));
});

test.each<[what: string, ask: () => void]>([
  ["an answered ring", () => [ring(), press("accept")]],
  ["a picture asked for", () => openMonitorPage(1, vi.fn())],
  [
    "a picture asked for again",
    () => {
      openMonitorPage(1, vi.fn());
      told(StationCommand.MONITOR_ANSWERED);
      told(StationCommand.MONITOR_STOP);
      press("monitorAgain");
    },
  ],
])("%s that the unit leaves open ends with a word", (_, ask) => {
  meet();
  ask();
  expect(toast).not.toHaveBeenCalledWith("室内机没有回应");
  vi.advanceTimersByTime(5000);
  expect(toast).toHaveBeenLastCalledWith("室内机没有回应");
  played();
  press(Uint8Array.of(9));
  expect(sent()).not.toContain(commands(-2)[0]);
});

test("a picture that has ended here isn't taken from another phone", () => {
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

test("a ring is shown once, answered until the unit confirms it, and hung up until the unit agrees", () => {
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
  // The unit says the address again: the call is answered all the same.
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
  ["a declined ring", () => press("callHangup"), [2, 2, 2]],
  ["a ring that one looks away from", () => press("closeActivity"), []],
  [
    "an answered call whose screen closes",
    () => {
      press("accept");
      told(StationCommand.ANSWER_CONFIRMED);
      press("closeActivity");
    },
    [7, 8, 8, 8],
  ],
  [
    "a call hung up before the unit confirmed the answer",
    () => {
      press("accept");
      press("hangup");
      press("closeActivity");
      told(StationCommand.ANSWER_CONFIRMED);
      told(StationCommand.ENDED);
    },
    [7, 2, 8],
  ],
  ["a ring while the page closes", disableListener, []],
  ["a ring while one logs out", () => logOut(), []],
  [
    "an answered call while one logs out",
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
    "an answered call without a network",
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
    "an answered call whose page closes",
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

test("who rings once the network is back isn't turned away with a lost call", () => {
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

test("a call that another phone behind the same host has hung up ends here too", () => {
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
  ["the visitor gives up", StationCommand.DECLINE],
  ["the unit stops", StationCommand.STOP],
  ["another phone answers", StationCommand.ANSWER_CONFIRMED],
])("a ring ends without a frame when %s, and the next one is shown", (_, code) => {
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

test("the door is opened by one frame, and only the unit says that it is open", () => {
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

test("a station is watched, and watched again after the unit has ended it", () => {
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

test("while nobody is logged in no ring is shown, and nothing sent but signs of life", () => {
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

test("a picture that one no longer waits for doesn't open, and hides no ring", () => {
  meet();
  openMonitorPage(1, vi.fn());
  cancelRequest();
  told(StationCommand.MONITOR_ANSWERED);
  ring();
  told(StationCommand.END_ACKNOWLEDGED);
  cancelRequest();
  expect([sent(), played()]).toEqual([commands(11, 13), []]);
  ring();
  expect(played()).toEqual(SHOWN);
});

test("a ring takes the place of what one watches", () => {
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

test("after a closed page the service starts anew", () => {
  meet();
  ring();
  disableListener();
  startIntercomService();
  meet();
  ring();
  expect(played()).toEqual(SHOWN);
});

test("a busy unit says so to who asked", () => {
  meet();
  told(StationCommand.BUSY);
  expect(toast).not.toHaveBeenCalled();
  openMonitorPage(4, vi.fn());
  expect(udp.send.mock.lastCall![0][60]).toBe(1);
  told(StationCommand.BUSY);
  expect([toast.mock.lastCall, settled.mock.calls]).toEqual([["设备正忙"], [[-1]]]);
});

test.each<[what: string, then: () => void, isAsked?: boolean]>([
  ["a later ring", () => vi.advanceTimersByTime(2000)],
  ...[StationCommand.MONITOR_STOP, StationCommand.STOP, StationCommand.DECLINE, StationCommand.HANG_UP].map(
    (code): [string, () => void] => [`a ring that ends it by ${code}`, () => told(code)],
  ),
  [
    "this phone's own picture",
    () => {
      openMonitorPage(1, vi.fn());
      told(StationCommand.MONITOR_ANSWERED);
    },
    true,
  ],
])("another phone's picture isn't shown here, %s is", (_, then, isAsked = false) => {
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

test("without a network nothing is asked for", () => {
  meet();
  emit("wifi_state_change", "disable");
  openMonitorPage(1, vi.fn());
  tick();
  expect([sent(), toast.mock.lastCall]).toEqual([[], ["请先连接与室内机相同的WiFi"]]);
  emit("wifi_state_change", "enable");
  expect(sent()).toEqual([SEARCH]);
  // In this network the address may be another's.
  ring();
  expect(sent()).toEqual([]);
});
