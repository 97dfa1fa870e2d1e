import { emit } from "#app/base/events";
import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { activeStation, sendToStation, setActiveStation } from "./stationConnection";
import { controlFrame, StationCommand } from "./stationFrames";

/** When a frame is sent again, unless it was answered. */
const AGAIN = [100, 200];
/** An answer that comes later belongs to somebody else. */
const ANSWER_WAIT = 10_000;
/** Whoever waits is told so soon that the unit doesn't answer. */
const PATIENCE = 5000;

/** What this phone does with the unit. "leaving": hung up before the unit confirmed the answer. */
type Activity = "none" | "ringing" | "answering" | "talking" | "leaving" | "watching";

const ENDS: Partial<Record<Activity, number>> = {
  answering: StationCommand.DECLINE,
  talking: StationCommand.HANG_UP,
  watching: StationCommand.MONITOR_STOP,
};

/** How things stand between this phone and the door. */
export const doorSession = {
  activity: "none" as Activity,
  /** Somebody is logged in: nobody else may see who rings, let alone open. */
  isWelcome: false,
  /** A stream is on screen. */
  isPlaying: false,
  isMonitorAnswered: false,
  /** A call that the unit may still hold, as it couldn't hear that it is over. */
  unheard: undefined as { unit: string; end: number; since: number } | undefined,
  lastRequest: undefined as Uint8Array | undefined,
  /** The unit that was told last to open the door. */
  opener: undefined as string | undefined,
};

/** When this phone asked, and when another did: phones behind one host hear the answers to all of them. */
export const requestTimes = { monitor: 0, unlock: 0, end: 0, byOthers: 0 };

export const isWaiting = (what: keyof typeof requestTimes, wait = ANSWER_WAIT): boolean =>
  Date.now() - requestTimes[what] < wait;

/** Whoever waits for a picture has an answer. */
export const notifyRequestDone = (): void => emit("SelectedIndex", -1);

export function sendWithRetries(frame: Uint8Array, isAnswered: () => boolean): void {
  const unit = activeStation();
  sendToStation(frame, unit);
  for (const delay of AGAIN) setTimeout(() => isAnswered() || sendToStation(frame, unit), delay);
}

export function sendEnd(code: number): void {
  requestTimes.end = Date.now();
  sendWithRetries(controlFrame(code), () => !isWaiting("end"));
}

/** Tells the unit that this phone is out of it. Whoever only looks away from a ring leaves it to others. */
export function leaveSession(): void {
  if (doorSession.activity === "ringing") doorSession.activity = "none";
  const end = ENDS[doorSession.activity];
  if (!end) return;
  doorSession.activity = doorSession.activity === "answering" ? "leaving" : "none";
  sendEnd(end);
}

/** After this time (ms) the unit has ended it by itself, and may be in another. */
const UNHEARD_FOR = 60_000;

/** To be called before `leave`, when the unit may not hear that. */
export function rememberEnd(): void {
  const unit = activeStation();
  if (!unit || !ENDS[doorSession.activity]) return;
  const end = doorSession.activity === "watching" ? StationCommand.MONITOR_STOP : StationCommand.HANG_UP;
  doorSession.unheard = { unit, end, since: Date.now() };
}

/** The unit is there again. */
export function resendEnd(unit: string): void {
  const { unheard } = doorSession;
  if (unheard?.unit !== unit) return;
  doorSession.unheard = undefined;
  if (Date.now() - unheard.since < UNHEARD_FOR) sendToStation(controlFrame(unheard.end), unit);
}

export function stopMedia(): void {
  doorSession.activity = "none";
  VLCPlayer.stopPlaying();
  VLCPlayer.stopRecording();
  VLCPlayer.finish();
}

let patience: ReturnType<typeof setTimeout>;

/** Tells the user when the unit leaves open what was asked last. */
export function expectAnswer(isOpen: () => boolean, giveUp = () => {}): void {
  clearTimeout(patience);
  patience = setTimeout(() => {
    if (!isOpen()) return;
    toastShow(appText("室内机没有回应"));
    giveUp();
  }, PATIENCE);
}

export function askForPicture(): void {
  if (!doorSession.lastRequest) return;
  setActiveStation();
  // What was on screen has ended, or is to make way.
  [doorSession.isMonitorAnswered, doorSession.isPlaying] = [false, false];
  [requestTimes.monitor, requestTimes.end] = [Date.now(), 0];
  sendToStation(doorSession.lastRequest);
  toastShow(appText("正在请求连接"));
  expectAnswer(() => requestTimes.monitor > 0);
}
