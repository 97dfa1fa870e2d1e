import { VLCPlayer } from "#app/platform/VLCPlayer";
import {
  doorSession,
  isAwaitingReply,
  leaveSession,
  requestTimes,
  requestVideo,
  sendCallEnd,
  sendWithRetries,
  startReplyTimeout,
} from "./doorSession";
import { activeStation, isReachable, sendToStation } from "./stationConnection";
import { controlFrame, StationCommand, soundFrame } from "./stationFrames";

const COMMANDS: Record<string, () => void> = {
  accept() {
    if (doorSession.activity !== "ringing") return;
    doorSession.activity = "answering";
    VLCPlayer.startRecording();
    sendWithRetries(controlFrame(StationCommand.ANSWER), () => doorSession.activity !== "answering");
    startReplyTimeout(() => doorSession.activity === "answering", VLCPlayer.finish);
  },
  closeActivity() {
    doorSession.isPlaying = false;
    leaveSession();
  },
  hangup() {
    if (doorSession.activity === "ringing") sendCallEnd(StationCommand.DECLINE);
    leaveSession();
    doorSession.isPlaying = false;
    VLCPlayer.stopPlaying();
    VLCPlayer.stopRecording();
  },
  callHangup: () => COMMANDS["hangup"]!(),
  unlock() {
    // The door must not open later, when the user no longer expects it.
    if (!isReachable()) return VLCPlayer.responseResult("unlock", false);
    [requestTimes.unlock, doorSession.unlockingStation] = [Date.now(), activeStation()];
    sendToStation(controlFrame(StationCommand.UNLOCK));
  },
  hangupMonitor() {
    // A video that has ended here may still be playing on another phone.
    const isFromThisPhone = doorSession.activity === "watching" || isAwaitingReply("monitor");
    [doorSession.activity, doorSession.isMonitorAnswered, requestTimes.monitor] = ["none", false, 0];
    if (isFromThisPhone) sendCallEnd(StationCommand.MONITOR_STOP);
  },
  monitorAgain: () => doorSession.isMonitorAnswered || requestVideo(),
};

/** Executes commands from the screens of the door, and sends the microphone's audio. */
export function handleDoorCommand(command: unknown): void {
  if (!(command instanceof Uint8Array)) COMMANDS[String(command)]?.();
  else if (doorSession.activity === "answering" || doorSession.activity === "talking")
    sendToStation(soundFrame(command));
}
