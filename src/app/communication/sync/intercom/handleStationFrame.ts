import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { doorSession, isAwaitingReply, notifyRequestDone, requestTimes, sendCallEnd, stopMedia } from "./doorSession";
import { activeStation, sendToStation, setActiveStation } from "./stationConnection";
import { controlFrame, monitorAcknowledgement, StationCommand, type StationFrame } from "./stationFrames";

/**
 * After the reply to a request for video, the station sends the address of the stream within `STREAM_TIMEOUT_MS`, and
 * repeats it for `STREAM_REPEAT_MS`.
 */
const [STREAM_TIMEOUT_MS, STREAM_REPEAT_MS] = [5000, 2000];

/** Ends a call that the user didn't end, and shows a toast. */
function endCall(): void {
  const wasShown = doorSession.isPlaying;
  stopMedia();
  if (wasShown) toastShow(appText("通话已结束"));
}

function hangUpByStation(): void {
  [doorSession.isMonitorAnswered, requestTimes.byOthers] = [false, 0];
  endCall();
  VLCPlayer.responseResult("monitorStopped", true);
}

function endAcknowledged(): void {
  [requestTimes.end, requestTimes.byOthers, doorSession.isMonitorAnswered] = [0, 0, false];
  if (doorSession.activity === "leaving") doorSession.activity = "none";
}

const HANDLERS: Record<number, (rest: Uint8Array) => void> = {
  [StationCommand.DECLINE]: hangUpByStation,
  [StationCommand.HANG_UP]: hangUpByStation,
  [StationCommand.ENDED]() {
    endAcknowledged();
    // Phones that share a host may both have answered the call. The other phone has hung up.
    if (doorSession.activity === "talking") endCall();
  },
  [StationCommand.END_ACKNOWLEDGED]: endAcknowledged,
  [StationCommand.STOP]() {
    [doorSession.isMonitorAnswered, requestTimes.byOthers] = [false, 0];
    endCall();
  },
  [StationCommand.MONITOR_ANSWERED]() {
    if (!doorSession.isMonitorAnswered && !isAwaitingReply("monitor")) {
      requestTimes.byOthers = Date.now() + STREAM_TIMEOUT_MS - STREAM_REPEAT_MS;
      return;
    }
    notifyRequestDone();
    if (doorSession.isMonitorAnswered) return;
    [doorSession.isMonitorAnswered, doorSession.activity] = [true, "watching"];
    [requestTimes.monitor, requestTimes.byOthers] = [0, 0];
    sendToStation(monitorAcknowledgement());
    VLCPlayer.responseResult("monitorAnswered", true);
  },
  [StationCommand.MONITOR_STOP]() {
    requestTimes.byOthers = 0;
    if (doorSession.activity !== "watching" && !isAwaitingReply("end") && !isAwaitingReply("monitor")) return;
    // Often the video ends because a visitor rings, who must be shown immediately.
    if (doorSession.activity === "watching") [doorSession.activity, doorSession.isPlaying] = ["none", false];
    [requestTimes.end, doorSession.isMonitorAnswered] = [0, false];
    notifyRequestDone();
    VLCPlayer.responseResult("monitorStopped", true);
    sendToStation(controlFrame(StationCommand.END_ACKNOWLEDGED));
  },
  [StationCommand.BUSY]() {
    if (!isAwaitingReply("monitor")) return;
    requestTimes.monitor = 0;
    toastShow(appText("设备正忙"));
    notifyRequestDone();
  },
  [StationCommand.UNLOCK_RESULT]([result]) {
    if (!isAwaitingReply("unlock")) return;
    requestTimes.unlock = 0;
    VLCPlayer.responseResult("unlock", result === 1);
  },
  [StationCommand.ANSWER_CONFIRMED]() {
    if (doorSession.activity === "answering") doorSession.activity = "talking";
    // Another phone has answered the call.
    else if (doorSession.activity === "ringing") endCall();
    else if (doorSession.activity === "leaving") {
      doorSession.activity = "none";
      sendCallEnd(StationCommand.HANG_UP);
    }
  },
};

function showStream(address: string, sender: string): void {
  // Otherwise the end of the previous call, which is still to be sent, would end this one.
  if (doorSession.unsentEnd?.unit === sender) doorSession.unsentEnd = undefined;
  if (!doorSession.isWelcome) return;
  if (isAwaitingReply("byOthers", STREAM_REPEAT_MS)) {
    requestTimes.byOthers = Math.min(requestTimes.byOthers, Date.now());
    return;
  }
  const isWatching = doorSession.activity === "watching";
  const isOtherStation = isWatching && sender !== activeStation();
  if (!doorSession.isPlaying && !isOtherStation) setActiveStation(sender);
  sendToStation(controlFrame(StationCommand.STREAM_RECEIVED), sender);
  if (doorSession.isPlaying || isOtherStation) return;
  if (!isWatching) doorSession.activity = "ringing";
  [doorSession.isPlaying, requestTimes.end] = [true, 0];
  VLCPlayer.responseResult("monitorStopped", true);
  VLCPlayer.playVideoRtspUrl(address, isWatching);
  VLCPlayer.startPlaying();
}

/**
 * Whether to handle a frame. During a call or video, only the active station can control it. The result of unlocking
 * must come from the station that received the command.
 */
function isRelevant(frame: StationFrame, sender: string): boolean {
  if (frame.kind === "stream") return true;
  if (frame.kind === "control" && frame.command === StationCommand.UNLOCK_RESULT)
    return sender === doorSession.unlockingStation;
  return sender === activeStation() || (doorSession.activity === "none" && !isAwaitingReply("monitor"));
}

/** Handles a frame of an indoor station. */
export function handleStationFrame(frame: StationFrame, bytes: Uint8Array, sender: string): void {
  if (!isRelevant(frame, sender)) return;
  if (frame.kind === "control") HANDLERS[frame.command]?.(frame.rest);
  else if (frame.kind === "stream") showStream(frame.address, sender);
  else if (frame.kind === "streamEnd") endCall();
  // Ignores the audio and video of another phone's call.
  else if (doorSession.activity === "none") return;
  else if (frame.kind === "sound") VLCPlayer.playAudio(frame.sound);
  else VLCPlayer.recvVideoData(bytes);
}
