import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { doorSession, isWaiting, notifyRequestDone, requestTimes, sendEnd, stopMedia } from "./doorSession";
import { activeStation, sendToStation, setActiveStation } from "./stationConnection";
import { controlFrame, monitorAcknowledgement, StationCommand, type StationFrame } from "./stationFrames";

/** A stream follows so soon on the answer to who asked for a picture, and is said again for so long. */
const [STREAM_WAIT, STREAM_AGAIN] = [5000, 2000];

/** It ends without the user's doing. */
function endCall(): void {
  const wasShown = doorSession.isPlaying;
  stopMedia();
  if (wasShown) toastShow(appText("通话已结束"));
}

function hangUpByUnit(): void {
  [doorSession.isMonitorAnswered, requestTimes.byOthers] = [false, 0];
  endCall();
  VLCPlayer.responseResult("monitorStopped", true);
}

function endAcknowledged(): void {
  [requestTimes.end, requestTimes.byOthers, doorSession.isMonitorAnswered] = [0, 0, false];
  if (doorSession.activity === "leaving") doorSession.activity = "none";
}

const HEARD: Record<number, (rest: Uint8Array) => void> = {
  [StationCommand.DECLINE]: hangUpByUnit,
  [StationCommand.HANG_UP]: hangUpByUnit,
  [StationCommand.ENDED]() {
    endAcknowledged();
    // Phones behind one host may both have taken the call: the other has hung up.
    if (doorSession.activity === "talking") endCall();
  },
  [StationCommand.END_ACKNOWLEDGED]: endAcknowledged,
  [StationCommand.STOP]() {
    [doorSession.isMonitorAnswered, requestTimes.byOthers] = [false, 0];
    endCall();
  },
  [StationCommand.MONITOR_ANSWERED]() {
    if (!doorSession.isMonitorAnswered && !isWaiting("monitor")) {
      requestTimes.byOthers = Date.now() + STREAM_WAIT - STREAM_AGAIN;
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
    if (doorSession.activity !== "watching" && !isWaiting("end") && !isWaiting("monitor")) return;
    // Often it ends because somebody rings: that is to be seen at once.
    if (doorSession.activity === "watching") [doorSession.activity, doorSession.isPlaying] = ["none", false];
    [requestTimes.end, doorSession.isMonitorAnswered] = [0, false];
    notifyRequestDone();
    VLCPlayer.responseResult("monitorStopped", true);
    sendToStation(controlFrame(StationCommand.END_ACKNOWLEDGED));
  },
  [StationCommand.BUSY]() {
    if (!isWaiting("monitor")) return;
    requestTimes.monitor = 0;
    toastShow(appText("设备正忙"));
    notifyRequestDone();
  },
  [StationCommand.UNLOCK_RESULT]([result]) {
    if (!isWaiting("unlock")) return;
    requestTimes.unlock = 0;
    VLCPlayer.responseResult("unlock", result === 1);
  },
  [StationCommand.ANSWER_CONFIRMED]() {
    if (doorSession.activity === "answering") doorSession.activity = "talking";
    // Another phone was faster.
    else if (doorSession.activity === "ringing") endCall();
    else if (doorSession.activity === "leaving") {
      doorSession.activity = "none";
      sendEnd(StationCommand.HANG_UP);
    }
  },
};

function showStream(address: string, sender: string): void {
  // Who rings now isn't to be turned away with who rang before.
  if (doorSession.unheard?.unit === sender) doorSession.unheard = undefined;
  if (!doorSession.isWelcome) return;
  if (isWaiting("byOthers", STREAM_AGAIN)) {
    requestTimes.byOthers = Math.min(requestTimes.byOthers, Date.now());
    return;
  }
  const isWatching = doorSession.activity === "watching";
  const isOthers = isWatching && sender !== activeStation();
  if (!doorSession.isPlaying && !isOthers) setActiveStation(sender);
  sendToStation(controlFrame(StationCommand.STREAM_RECEIVED), sender);
  if (doorSession.isPlaying || isOthers) return;
  if (!isWatching) doorSession.activity = "ringing";
  [doorSession.isPlaying, requestTimes.end] = [true, 0];
  VLCPlayer.responseResult("monitorStopped", true);
  VLCPlayer.playVideoRtspUrl(address, isWatching);
  VLCPlayer.startPlaying();
}

/** Only one unit has a say in what goes on; about the door, the one that was to open it. */
function concerns(frame: StationFrame, sender: string): boolean {
  if (frame.kind === "stream") return true;
  if (frame.kind === "control" && frame.command === StationCommand.UNLOCK_RESULT) return sender === doorSession.opener;
  return sender === activeStation() || (doorSession.activity === "none" && !isWaiting("monitor"));
}

/** Does what the indoor unit says. */
export function handleStationFrame(frame: StationFrame, bytes: Uint8Array, sender: string): void {
  if (!concerns(frame, sender)) return;
  if (frame.kind === "control") HEARD[frame.command]?.(frame.rest);
  else if (frame.kind === "stream") showStream(frame.address, sender);
  else if (frame.kind === "streamEnd") endCall();
  // What another phone talks about is none of this one's business.
  else if (doorSession.activity === "none") return;
  else if (frame.kind === "sound") VLCPlayer.playAudio(frame.sound);
  else VLCPlayer.recvVideoData(bytes);
}
