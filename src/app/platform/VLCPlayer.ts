import { emit } from "#app/base/events";
import type { Payloads } from "#app/base/Payloads";
import { openStream, type Stream } from "./media/openStream";
import { type MicrophoneError, openMicrophone, openSpeaker } from "./media/sound";

/** A door call, or the video of a door station, as the screens show it. */
export interface DoorCall {
  kind: "ring" | "talk" | "watch";
  picture?: MediaStream;
  isEnded?: boolean;
  /** The stream ended because this browser can't show it. */
  isUnsupported?: boolean;
  /** The video is playing, so that the user can see the visitor. */
  isSeen?: boolean;
  isUnlocking?: boolean;
  /** The error of the microphone, if the visitor can't hear the user. */
  microphoneError?: MicrophoneError;
}

/** Timeout for the indoor station's reply to an unlock request (ms). */
const UNLOCK_TIMEOUT_MS = 10_000;

let call: DoorCall | undefined;
let address = "";
let stream: Stream | undefined;
let microphone: ReturnType<typeof openMicrophone> | undefined;
let speaker: ReturnType<typeof openSpeaker> | undefined;
let heartbeatWorker: Worker | undefined;
/**
 * Timer of the pending unlock request. It outlives the call, so that the user still learns whether the door is open.
 */
let unlockTimer: ReturnType<typeof setTimeout> | undefined;
const listeners = new Set<() => void>();

function show(updated: DoorCall | undefined): void {
  call = updated && { ...updated, isUnlocking: unlockTimer !== undefined };
  for (const listener of [...listeners]) listener();
}
const update = (changes: Partial<DoorCall>): void => call && show({ ...call, ...changes });
const command = (text: string | Uint8Array): void => emit("intercom_native_command", text);

function closeStream(): void {
  stream?.close();
  stream = undefined;
}

function play(): void {
  closeStream();
  stream = openStream(address, {
    playing: () => update({ isSeen: true }),
    ended: (reason) => update({ isEnded: true, isSeen: false, isUnsupported: reason === "unsupported" }),
  });
  if (call?.kind !== "ring") stream.mute(false);
  update({ picture: stream.picture, isEnded: false, isSeen: false });
}

function finishUnlock(outcome: Payloads["doorUnlocked"]): void {
  if (!unlockTimer) return;
  clearTimeout(unlockTimer);
  unlockTimer = undefined;
  update({});
  emit("doorUnlocked", outcome);
}

/** Video and audio of the door station. Buttons on its screens emit the event `intercom_native_command`. */
export const VLCPlayer = {
  getWifiState(): void {
    if (heartbeatWorker) return;
    heartbeatWorker = new Worker(new URL("./keepAliveWorker.ts", import.meta.url), { type: "module" });
    heartbeatWorker.onmessage = () => emit("wifi_state_change", "keepAlive");
  },
  /** A stream that the user hasn't requested is a ring. */
  playVideoRtspUrl(url: string, isAsked: boolean): void {
    address = url;
    VLCPlayer.stopRecording();
    show({ kind: isAsked ? "watch" : "ring" });
  },
  startPlaying: (): void => void (call && play()),
  stopPlaying(): void {
    closeStream();
    speaker?.close();
    speaker = undefined;
  },
  startRecording(): void {
    microphone?.close();
    microphone = openMicrophone(command, (microphoneError) => update({ microphoneError }));
  },
  stopRecording(): void {
    microphone?.close();
    microphone = undefined;
  },
  finish(): void {
    if (!call) return;
    VLCPlayer.stopPlaying();
    VLCPlayer.stopRecording();
    show(undefined);
    command("closeActivity");
  },
  playAudio(sound: Uint8Array): void {
    if (!call || call.kind === "ring") return;
    // The stream contains the same voice.
    stream?.mute(true);
    speaker ??= openSpeaker();
    speaker.play(sound);
  },
  /** Ignored: the format of these frames is unknown, and the video arrives as a stream. */
  recvVideoData(_frame: Uint8Array): void {},
  responseResult(name: "unlock" | "monitorStopped" | "monitorAnswered", flag: boolean): void {
    if (name === "unlock") finishUnlock(flag);
    else if (name === "monitorAnswered") show({ ...call, kind: "watch", isEnded: false });
    else if (call?.kind === "watch") {
      stream?.halt();
      address = "";
      update({ isEnded: true, isSeen: false });
    }
  },
};

/** Allows unlocking once the visitor is visible or the call was answered: some phones can't show the video. */
export const canUnlock = (call: DoorCall | undefined): boolean => call?.isSeen === true || call?.kind === "talk";

/** The current call, and the user's actions on it. */
export const doorCall = {
  now: (): DoorCall | undefined => call,
  watch(listener: () => void): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  answer(): void {
    if (call?.kind !== "ring") return;
    update({ kind: "talk" });
    stream?.mute(false);
    command("accept");
  },
  hangUp(): void {
    if (!call) return;
    command(call.kind === "watch" ? "hangupMonitor" : "callHangup");
    VLCPlayer.finish();
  },
  /** Leaves the screen. A ring continues on other phones, everything else ends. */
  leave: (): void => (call?.kind === "ring" ? VLCPlayer.finish() : doorCall.hangUp()),
  unlock(): void {
    if (!canUnlock(call) || unlockTimer) return;
    unlockTimer = setTimeout(() => finishUnlock("unanswered"), UNLOCK_TIMEOUT_MS);
    update({});
    command("unlock");
  },
  /** Reopens a broken stream, or requests a new one if the indoor station has ended it. */
  again: (): void => (address ? play() : command("monitorAgain")),
};
