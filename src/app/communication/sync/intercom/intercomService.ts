import { addListener, emit, type Subscription } from "../../../base/events";
import { toastShow } from "../../../base/toast";
import { VLCPlayer } from "../../../platform/VLCPlayer";
import { appText } from "../../../translation/appText";
import {
  Command,
  controlFrame,
  type Frame,
  monitorAcknowledgement,
  monitorFrame,
  StationKind,
  soundFrame,
} from "./frames";
import { closeLink, forgetUnits, isReachable, isUnitFound, keepAlive, openLink, tell, turnTo } from "./unitLink";

/** When a frame is sent again, unless it was answered. */
const AGAIN = [100, 200];
/** An answer that comes later belongs to somebody else. */
const ANSWER_WAIT = 10_000;
/** A stream follows so soon on the answer to who asked for a picture. */
const STREAM_WAIT = 2000;
const SETTLED_DELAY = 50;
const WALL_STATIONS = 20001;

/** What this phone does with the unit. "leaving": hung up before the unit confirmed the answer. */
type Activity = "none" | "ringing" | "answering" | "talking" | "leaving" | "watching";

const ENDS: Partial<Record<Activity, number>> = {
  ringing: Command.DECLINE,
  answering: Command.DECLINE,
  talking: Command.HANG_UP,
  watching: Command.MONITOR_STOP,
};

let activity: Activity = "none";
let isWifiUp = true;
/** A stream is on screen. */
let isPlaying = false;
let isEnding = false;
let isMonitorAnswered = false;
let lastMonitorRequest: Uint8Array | undefined;
/** When this phone asked, and when another did: phones behind one host hear the answers to all of them. */
const asked = { monitor: 0, unlock: 0, byOthers: 0 };
let subscriptions: Subscription[] = [];

const isWaiting = (what: keyof typeof asked, wait = ANSWER_WAIT): boolean => Date.now() - asked[what] < wait;
const settled = () => emit("SelectedIndex", -1);

function insist(frame: Uint8Array, isAnswered: () => boolean): void {
  tell(frame);
  for (const delay of AGAIN) setTimeout(() => isAnswered() || tell(frame), delay);
}

function endWith(code: number): void {
  isEnding = true;
  insist(controlFrame(code), () => !isEnding);
}

/** Tells the unit that this phone is out of it. */
function leave(): void {
  const end = ENDS[activity];
  if (!end) return;
  activity = activity === "answering" ? "leaving" : "none";
  endWith(end);
}

function stopMedia(): void {
  activity = "none";
  VLCPlayer.stopPlaying();
  VLCPlayer.stopRecording();
  VLCPlayer.finish();
}

function askForPicture(): void {
  if (!lastMonitorRequest) return;
  // What was on screen has ended, or is to make way.
  [isMonitorAnswered, isEnding, isPlaying] = [false, false, false];
  asked.monitor = Date.now();
  tell(lastMonitorRequest);
}

function hangUpByUnit(): void {
  isMonitorAnswered = false;
  stopMedia();
  VLCPlayer.responseResult("monitorStopped", true);
}

function endAcknowledged(): void {
  [isEnding, isMonitorAnswered] = [false, false];
  if (activity === "leaving") activity = "none";
}

const HEARD: Record<number, (rest: Uint8Array) => void> = {
  [Command.DECLINE]: hangUpByUnit,
  [Command.HANG_UP]: hangUpByUnit,
  [Command.ENDED]: endAcknowledged,
  [Command.END_ACKNOWLEDGED]: endAcknowledged,
  [Command.STOP]() {
    isMonitorAnswered = false;
    stopMedia();
  },
  [Command.MONITOR_ANSWERED]() {
    if (!isMonitorAnswered && !isWaiting("monitor")) {
      asked.byOthers = Date.now();
      return;
    }
    settled();
    if (isMonitorAnswered) return;
    [isMonitorAnswered, activity, asked.monitor] = [true, "watching", 0];
    tell(monitorAcknowledgement());
    VLCPlayer.responseResult("monitorAnswered", true);
  },
  [Command.MONITOR_STOP]() {
    if (activity !== "watching" && !isEnding && !isWaiting("monitor")) return;
    if (activity === "watching") activity = "none";
    [isEnding, isMonitorAnswered] = [false, false];
    settled();
    VLCPlayer.responseResult("monitorStopped", true);
    tell(controlFrame(Command.END_ACKNOWLEDGED));
  },
  [Command.BUSY]() {
    if (!isWaiting("monitor")) return;
    asked.monitor = 0;
    toastShow(appText("设备正忙"));
    settled();
  },
  [Command.UNLOCK_RESULT]([result]) {
    if (!isWaiting("unlock")) return;
    asked.unlock = 0;
    VLCPlayer.responseResult("unlock", result === 1);
  },
  [Command.ANSWER_CONFIRMED]() {
    if (activity === "answering") activity = "talking";
    // Another phone was faster.
    else if (activity === "ringing") stopMedia();
    else if (activity === "leaving") {
      activity = "none";
      endWith(Command.HANG_UP);
    }
  },
};

function showStream(address: string, sender: string): void {
  if (isWaiting("byOthers", STREAM_WAIT)) return;
  turnTo(sender);
  tell(controlFrame(Command.STREAM_RECEIVED));
  if (isPlaying) return;
  if (activity !== "watching") activity = "ringing";
  [isPlaying, isEnding] = [true, false];
  VLCPlayer.responseResult("monitorStopped", true);
  VLCPlayer.playVideoRtspUrl(address);
  VLCPlayer.startPlaying();
}

function hear(frame: Frame, bytes: Uint8Array, sender: string): void {
  if (frame.kind === "control") HEARD[frame.command]?.(frame.rest);
  else if (frame.kind === "stream") showStream(frame.address, sender);
  else if (frame.kind === "streamEnd") stopMedia();
  // What another phone talks about is none of this one's business.
  else if (activity === "none") return;
  else if (frame.kind === "sound") VLCPlayer.playAudio(frame.sound);
  else VLCPlayer.recvVideoData(bytes);
}

const COMMANDS: Record<string, () => void> = {
  accept() {
    if (activity !== "ringing") return;
    activity = "answering";
    VLCPlayer.startRecording();
    insist(controlFrame(Command.ANSWER), () => activity !== "answering");
  },
  closeActivity() {
    isPlaying = false;
    // Whoever only looks away from a ring leaves it to others.
    if (activity === "ringing") activity = "none";
    else leave();
  },
  hangup() {
    leave();
    isPlaying = false;
    VLCPlayer.stopPlaying();
    VLCPlayer.stopRecording();
  },
  callHangup: () => COMMANDS["hangup"]!(),
  unlock() {
    // A door must not open later, when nobody expects it any more.
    if (!isReachable()) return VLCPlayer.responseResult("unlock", false);
    asked.unlock = Date.now();
    tell(controlFrame(Command.UNLOCK));
  },
  hangupMonitor() {
    [activity, isMonitorAnswered, asked.monitor] = ["none", false, 0];
    endWith(Command.MONITOR_STOP);
  },
  monitorAgain: () => isMonitorAnswered || askForPicture(),
};

function obey(given: unknown): void {
  if (!(given instanceof Uint8Array)) COMMANDS[String(given)]?.();
  else if (activity === "answering" || activity === "talking") tell(soundFrame(given));
}

/** Nothing goes on without the network or the page. */
function breakOff(): void {
  const isBusy = activity !== "none";
  leave();
  if (isBusy) stopMedia();
  Object.assign(asked, { monitor: 0, unlock: 0, byOthers: 0 });
  closeLink();
}

function followWifi(state: unknown): void {
  if (state === "disable") {
    [isWifiUp, isMonitorAnswered] = [false, false];
    breakOff();
    forgetUnits();
    VLCPlayer.responseResult("monitorStopped", true);
    return;
  }
  if (state === "enable") isWifiUp = true;
  if (isWifiUp) keepAlive();
}

/** Listens to the indoor units on the home's network, whoever is logged in. */
export function startIntercomService(): void {
  disableListener();
  subscriptions = [addListener("wifi_state_change", followWifi), addListener("intercom_native_command", obey)];
  openLink(hear);
  VLCPlayer.getWifiState();
}

export function disableListener(): void {
  for (const subscription of subscriptions.splice(0)) subscription.remove();
  breakOff();
}

/** Asks the unit for the picture of a station; its answer opens the screen. */
export function monitorClicked(station: number, kind: number): void {
  lastMonitorRequest = monitorFrame(station, kind);
  askForPicture();
  toastShow(appText("正在请求连接"));
}

/** Shows the picture of a station. While no unit is known it only looks for one, and says so by `onBroadcastSent`. */
export function openMonitorPage(station: number, onBroadcastSent: () => void): void {
  if (!isWifiUp) toastShow(appText("请先连接与室内机相同的WiFi"));
  else if (isUnitFound()) monitorClicked(station, station >= WALL_STATIONS ? StationKind.WALL : StationKind.DOOR);
  else {
    if (subscriptions.length > 0) keepAlive();
    onBroadcastSent();
    setTimeout(settled, SETTLED_DELAY);
  }
}
