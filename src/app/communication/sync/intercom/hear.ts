import { toastShow } from "#app/base/toast";
import { VLCPlayer } from "#app/platform/VLCPlayer";
import { appText } from "#app/translation/appText";
import { Command, controlFrame, type Frame, monitorAcknowledgement } from "./frames";
import { commanded, tell, turnTo } from "./unitLink";
import { asked, endWith, isWaiting, settled, stopMedia, visit } from "./visit";

/** A stream follows so soon on the answer to who asked for a picture, and is said again for so long. */
const [STREAM_WAIT, STREAM_AGAIN] = [5000, 2000];

/** It ends without the user's doing. */
function endCall(): void {
  const wasShown = visit.isPlaying;
  stopMedia();
  if (wasShown) toastShow(appText("通话已结束"));
}

function hangUpByUnit(): void {
  [visit.isMonitorAnswered, asked.byOthers] = [false, 0];
  endCall();
  VLCPlayer.responseResult("monitorStopped", true);
}

function endAcknowledged(): void {
  [asked.end, asked.byOthers, visit.isMonitorAnswered] = [0, 0, false];
  if (visit.activity === "leaving") visit.activity = "none";
}

const HEARD: Record<number, (rest: Uint8Array) => void> = {
  [Command.DECLINE]: hangUpByUnit,
  [Command.HANG_UP]: hangUpByUnit,
  [Command.ENDED]() {
    endAcknowledged();
    // Phones behind one host may both have taken the call: the other has hung up.
    if (visit.activity === "talking") endCall();
  },
  [Command.END_ACKNOWLEDGED]: endAcknowledged,
  [Command.STOP]() {
    [visit.isMonitorAnswered, asked.byOthers] = [false, 0];
    endCall();
  },
  [Command.MONITOR_ANSWERED]() {
    if (!visit.isMonitorAnswered && !isWaiting("monitor")) {
      asked.byOthers = Date.now() + STREAM_WAIT - STREAM_AGAIN;
      return;
    }
    settled();
    if (visit.isMonitorAnswered) return;
    [visit.isMonitorAnswered, visit.activity] = [true, "watching"];
    [asked.monitor, asked.byOthers] = [0, 0];
    tell(monitorAcknowledgement());
    VLCPlayer.responseResult("monitorAnswered", true);
  },
  [Command.MONITOR_STOP]() {
    asked.byOthers = 0;
    if (visit.activity !== "watching" && !isWaiting("end") && !isWaiting("monitor")) return;
    // Often it ends because somebody rings: that is to be seen at once.
    if (visit.activity === "watching") [visit.activity, visit.isPlaying] = ["none", false];
    [asked.end, visit.isMonitorAnswered] = [0, false];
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
    if (visit.activity === "answering") visit.activity = "talking";
    // Another phone was faster.
    else if (visit.activity === "ringing") endCall();
    else if (visit.activity === "leaving") {
      visit.activity = "none";
      endWith(Command.HANG_UP);
    }
  },
};

function showStream(address: string, sender: string): void {
  // Who rings now isn't to be turned away with who rang before.
  if (visit.unheard?.unit === sender) visit.unheard = undefined;
  if (!visit.isWelcome) return;
  if (isWaiting("byOthers", STREAM_AGAIN)) {
    asked.byOthers = Math.min(asked.byOthers, Date.now());
    return;
  }
  const isWatching = visit.activity === "watching";
  const isOthers = isWatching && sender !== commanded();
  if (!visit.isPlaying && !isOthers) turnTo(sender);
  tell(controlFrame(Command.STREAM_RECEIVED), sender);
  if (visit.isPlaying || isOthers) return;
  if (!isWatching) visit.activity = "ringing";
  [visit.isPlaying, asked.end] = [true, 0];
  VLCPlayer.responseResult("monitorStopped", true);
  VLCPlayer.playVideoRtspUrl(address, isWatching);
  VLCPlayer.startPlaying();
}

/** Only one unit has a say in what goes on; about the door, the one that was to open it. */
function concerns(frame: Frame, sender: string): boolean {
  if (frame.kind === "stream") return true;
  if (frame.kind === "control" && frame.command === Command.UNLOCK_RESULT) return sender === visit.opener;
  return sender === commanded() || (visit.activity === "none" && !isWaiting("monitor"));
}

/** Does what the indoor unit says. */
export function hear(frame: Frame, bytes: Uint8Array, sender: string): void {
  if (!concerns(frame, sender)) return;
  if (frame.kind === "control") HEARD[frame.command]?.(frame.rest);
  else if (frame.kind === "stream") showStream(frame.address, sender);
  else if (frame.kind === "streamEnd") endCall();
  // What another phone talks about is none of this one's business.
  else if (visit.activity === "none") return;
  else if (frame.kind === "sound") VLCPlayer.playAudio(frame.sound);
  else VLCPlayer.recvVideoData(bytes);
}
