import { emit } from "#app/base/events";
import type { Payloads } from "#app/base/Payloads";
import { openStream, type Stream } from "./media/openStream";
import { type MicrophoneError, openMicrophone, openSpeaker } from "./media/sound";

/** What is on screen of the door; nothing while there is no call. */
export interface DoorCall {
  kind: "ring" | "talk" | "watch";
  picture?: MediaStream;
  isEnded?: boolean;
  /** The stream ended because this browser can't show it. */
  isUnsupported?: boolean;
  /** One sees who is there. */
  isSeen?: boolean;
  isUnlocking?: boolean;
  /** Why nobody hears the user. */
  fault?: MicrophoneError;
}

/** The unit's answer counts no longer than this. */
const UNLOCK_WAIT = 10_000;

let call: DoorCall | undefined;
let address = "";
let stream: Stream | undefined;
let microphone: ReturnType<typeof openMicrophone> | undefined;
let speaker: ReturnType<typeof openSpeaker> | undefined;
let ticks: Worker | undefined;
/** It outlives the call: whoever has hung up still wants to know whether the door is open. */
let unlocking: ReturnType<typeof setTimeout> | undefined;
const watchers = new Set<() => void>();

function show(next: DoorCall | undefined): void {
  call = next && { ...next, isUnlocking: unlocking !== undefined };
  for (const watcher of [...watchers]) watcher();
}
const change = (more: Partial<DoorCall>): void => call && show({ ...call, ...more });
const command = (text: string | Uint8Array): void => emit("intercom_native_command", text);

function closeStream(): void {
  stream?.close();
  stream = undefined;
}

function play(): void {
  closeStream();
  stream = openStream(address, {
    playing: () => change({ isSeen: true }),
    ended: (reason) => change({ isEnded: true, isSeen: false, isUnsupported: reason === "unsupported" }),
  });
  if (call?.kind !== "ring") stream.mute(false);
  change({ picture: stream.picture, isEnded: false, isSeen: false });
}

function unlocked(outcome: Payloads["doorUnlocked"]): void {
  if (!unlocking) return;
  clearTimeout(unlocking);
  unlocking = undefined;
  change({});
  emit("doorUnlocked", outcome);
}

/** Pictures and sound of the door station. What is pressed on its screens goes out as `intercom_native_command`. */
export const VLCPlayer = {
  getWifiState(): void {
    if (ticks) return;
    ticks = new Worker(new URL("./keepAliveWorker.ts", import.meta.url), { type: "module" });
    ticks.onmessage = () => emit("wifi_state_change", "keepAlive");
  },
  /** A stream that nobody asked for is a ring. */
  playVideoRtspUrl(given: string, isAsked: boolean): void {
    address = given;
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
    microphone = openMicrophone(command, (fault) => change({ fault }));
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
    // The same voice would come twice.
    stream?.mute(true);
    speaker ??= openSpeaker();
    speaker.play(sound);
  },
  /** Pictures come by the stream alone: how they would be coded in frames is unknown. */
  recvVideoData(_frame: Uint8Array): void {},
  responseResult(name: "unlock" | "monitorStopped" | "monitorAnswered", flag: boolean): void {
    if (name === "unlock") unlocked(flag);
    else if (name === "monitorAnswered") show({ ...call, kind: "watch", isEnded: false });
    else if (call?.kind === "watch") {
      stream?.halt();
      address = "";
      change({ isEnded: true, isSeen: false });
    }
  },
};

/** One opens only to whom one sees, or talks with: a phone may be unable to show the picture. */
export const canUnlock = (call: DoorCall | undefined): boolean => call?.isSeen === true || call?.kind === "talk";

/** What the screens of the door show and do. */
export const doorCall = {
  now: (): DoorCall | undefined => call,
  watch(watcher: () => void): () => void {
    watchers.add(watcher);
    return () => void watchers.delete(watcher);
  },
  answer(): void {
    if (call?.kind !== "ring") return;
    change({ kind: "talk" });
    stream?.mute(false);
    command("accept");
  },
  hangUp(): void {
    if (!call) return;
    command(call.kind === "watch" ? "hangupMonitor" : "callHangup");
    VLCPlayer.finish();
  },
  /** Looks away: a ring goes on at other phones, all else ends. */
  leave: (): void => (call?.kind === "ring" ? VLCPlayer.finish() : doorCall.hangUp()),
  unlock(): void {
    if (!canUnlock(call) || unlocking) return;
    unlocking = setTimeout(() => unlocked("unanswered"), UNLOCK_WAIT);
    change({});
    command("unlock");
  },
  /** A stream that broke is opened again; one that the unit has ended is asked for. */
  again: (): void => (address ? play() : command("monitorAgain")),
};
