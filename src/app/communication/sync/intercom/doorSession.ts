import { emit } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { activeStation, sendToStation, setActiveStation } from "./stationConnection";
import { controlFrame, StationCommand } from "./stationFrames";

/** Times (ms) after which a frame is repeated if there is no reply yet. */
const REPEAT_DELAYS_MS = [100, 200];
/** A later reply (ms) was meant for another phone. */
const REPLY_TIMEOUT_MS = 10_000;
/** How long (ms) the user waits for a reply before a toast is shown. */
const NO_REPLY_DELAY_MS = 5000;

/** State of this phone's door call or video. "leaving": hung up before the station confirmed the answer. */
type Activity = "none" | "ringing" | "answering" | "talking" | "leaving" | "watching";

const ENDS: Partial<Record<Activity, number>> = {
  answering: StationCommand.DECLINE,
  talking: StationCommand.HANG_UP,
  watching: StationCommand.MONITOR_STOP,
};

/** State of the connection between this phone and the door. */
export const doorSession = {
  activity: "none" as Activity,
  /** Whether a user is logged in. Otherwise visitors aren't shown, and the door can't be opened. */
  isWelcome: false,
  /** Whether a stream is on screen. */
  isPlaying: false,
  isMonitorAnswered: false,
  /** A call that has ended while the station wasn't reachable, so that it may still be open there. */
  unsentEnd: undefined as { unit: string; end: number; since: number } | undefined,
  lastRequest: undefined as Uint8Array | undefined,
  /** The station that received the last command to open the door. */
  unlockingStation: undefined as string | undefined,
};

/**
 * Times of this phone's last requests, and of another phone's (`byOthers`): phones that share a host receive the
 * replies to all of them.
 */
export const requestTimes = { monitor: 0, unlock: 0, end: 0, byOthers: 0 };

export const isAwaitingReply = (what: keyof typeof requestTimes, wait = REPLY_TIMEOUT_MS): boolean =>
  Date.now() - requestTimes[what] < wait;

/** Announces that a request for video has finished, whether or not there is a video. */
export const notifyRequestDone = (): void => emit("SelectedIndex", -1);

export function sendWithRetries(frame: Uint8Array, isAnswered: () => boolean): void {
  const station = activeStation();
  sendToStation(frame, station);
  for (const delay of REPEAT_DELAYS_MS) setTimeout(() => isAnswered() || sendToStation(frame, station), delay);
}

export function sendCallEnd(code: number): void {
  requestTimes.end = Date.now();
  sendWithRetries(controlFrame(code), () => !isAwaitingReply("end"));
}

/** Ends this phone's call or video. For a call that only rings, nothing is sent, so that others can answer it. */
export function leaveSession(): void {
  if (doorSession.activity === "ringing") doorSession.activity = "none";
  const end = ENDS[doorSession.activity];
  if (!end) return;
  doorSession.activity = doorSession.activity === "answering" ? "leaving" : "none";
  sendCallEnd(end);
}

/** After this time (ms), the station has ended the call itself, and may be in another one. */
const CALL_TIMEOUT_MS = 60_000;

/** Call this before `leaveSession` if the station may not receive the end of the call. */
export function rememberCallEnd(): void {
  const station = activeStation();
  if (!station || !ENDS[doorSession.activity]) return;
  const end = doorSession.activity === "watching" ? StationCommand.MONITOR_STOP : StationCommand.HANG_UP;
  doorSession.unsentEnd = { unit: station, end, since: Date.now() };
}

/** Call this when a station responds again. Sends the end of the call that it didn't receive. */
export function resendCallEnd(station: string): void {
  const { unsentEnd } = doorSession;
  if (unsentEnd?.unit !== station) return;
  doorSession.unsentEnd = undefined;
  if (Date.now() - unsentEnd.since < CALL_TIMEOUT_MS) sendToStation(controlFrame(unsentEnd.end), station);
}

export function stopMedia(): void {
  doorSession.activity = "none";
  VLCPlayer.stopPlaying();
  VLCPlayer.stopRecording();
  VLCPlayer.finish();
}

let noReplyTimer: ReturnType<typeof setTimeout>;

/** Shows a toast if the station doesn't reply to the last request in time. */
export function startReplyTimeout(isPending: () => boolean, onTimeout = () => {}): void {
  clearTimeout(noReplyTimer);
  noReplyTimer = setTimeout(() => {
    if (!isPending()) return;
    toastShow(appText("室内机没有回应"));
    onTimeout();
  }, NO_REPLY_DELAY_MS);
}

export function requestVideo(): void {
  if (!doorSession.lastRequest) return;
  setActiveStation();
  // The previous video has ended, or is replaced.
  [doorSession.isMonitorAnswered, doorSession.isPlaying] = [false, false];
  [requestTimes.monitor, requestTimes.end] = [Date.now(), 0];
  sendToStation(doorSession.lastRequest);
  toastShow(appText("正在请求连接"));
  startReplyTimeout(() => requestTimes.monitor > 0);
}
