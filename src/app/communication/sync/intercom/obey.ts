import { VLCPlayer } from "#app/platform/VLCPlayer";
import { Command, controlFrame, soundFrame } from "./frames";
import { commanded, isReachable, tell } from "./unitLink";
import { asked, askForPicture, endWith, expectAnswer, insist, isWaiting, leave, visit } from "./visit";

const COMMANDS: Record<string, () => void> = {
  accept() {
    if (visit.activity !== "ringing") return;
    visit.activity = "answering";
    VLCPlayer.startRecording();
    insist(controlFrame(Command.ANSWER), () => visit.activity !== "answering");
    expectAnswer(() => visit.activity === "answering", VLCPlayer.finish);
  },
  closeActivity() {
    visit.isPlaying = false;
    leave();
  },
  hangup() {
    if (visit.activity === "ringing") endWith(Command.DECLINE);
    leave();
    visit.isPlaying = false;
    VLCPlayer.stopPlaying();
    VLCPlayer.stopRecording();
  },
  callHangup: () => COMMANDS["hangup"]!(),
  unlock() {
    // A door must not open later, when nobody expects it any more.
    if (!isReachable()) return VLCPlayer.responseResult("unlock", false);
    [asked.unlock, visit.opener] = [Date.now(), commanded()];
    tell(controlFrame(Command.UNLOCK));
  },
  hangupMonitor() {
    // What has ended here may go on at another phone.
    const isOwn = visit.activity === "watching" || isWaiting("monitor");
    [visit.activity, visit.isMonitorAnswered, asked.monitor] = ["none", false, 0];
    if (isOwn) endWith(Command.MONITOR_STOP);
  },
  monitorAgain: () => visit.isMonitorAnswered || askForPicture(),
};

/** Does what was pressed on the screens of the door, and passes on what the microphone hears. */
export function obey(given: unknown): void {
  if (!(given instanceof Uint8Array)) COMMANDS[String(given)]?.();
  else if (visit.activity === "answering" || visit.activity === "talking") tell(soundFrame(given));
}
