import { emit } from "../base/events";
import { openStream, type Stream } from "./media/openStream";
import { type MicrophoneFault, openMicrophone, openSpeaker } from "./media/sound";

/** What is on screen of the door; nothing while there is no call. */
export interface DoorCall {
  kind: "ring" | "talk" | "watch";
  picture?: MediaStream;
  isEnded?: boolean;
  isUnlocking?: boolean;
  /** Why nobody hears the user. */
  fault?: MicrophoneFault;
}

/** The unit's answer counts no longer than this. */
const UNLOCK_WAIT = 10_000;

let call: DoorCall | undefined;
let address = "";
/** The next stream was asked for; any other is a ring. */
let isAwaited = false;
let stream: Stream | undefined;
let microphone: ReturnType<typeof openMicrophone> | undefined;
let speaker: ReturnType<typeof openSpeaker> | undefined;
let ticks: Worker | undefined;
let unlockTimer: ReturnType<typeof setTimeout> | undefined;
const watchers = new Set<() => void>();

function show(next: DoorCall | undefined): void {
  call = next;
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
    playing() {},
    ended() {
      stream = undefined;
      change({ isEnded: true });
    },
  });
  if (call?.kind !== "ring") stream.mute(false);
  change({ picture: stream.picture, isEnded: false });
}

function unlocked(isOpen: boolean): void {
  if (!call?.isUnlocking) return;
  clearTimeout(unlockTimer);
  change({ isUnlocking: false });
  emit("doorUnlocked", isOpen);
}

/** Pictures and sound of the door station. What is pressed on its screens goes out as `intercom_native_command`. */
export const VLCPlayer = {
  getWifiState(): void {
    if (ticks) return;
    ticks = new Worker(new URL("./keepAliveWorker.ts", import.meta.url), { type: "module" });
    ticks.onmessage = () => emit("wifi_state_change", "keepAlive");
  },
  playVideoRtspUrl(given: string): void {
    address = given;
    const kind = isAwaited ? "watch" : "ring";
    isAwaited = false;
    VLCPlayer.stopRecording();
    clearTimeout(unlockTimer);
    show({ kind });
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
    isAwaited = false;
    if (!call) return;
    VLCPlayer.stopPlaying();
    VLCPlayer.stopRecording();
    clearTimeout(unlockTimer);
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
    else if (name === "monitorAnswered") {
      isAwaited = !stream;
      show({ ...call, kind: "watch", isEnded: false });
    } else if (call?.kind === "watch") {
      closeStream();
      address = "";
      change({ isEnded: true });
    }
  },
};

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
  unlock(): void {
    if (!call || call.isUnlocking) return;
    change({ isUnlocking: true });
    unlockTimer = setTimeout(() => unlocked(false), UNLOCK_WAIT);
    command("unlock");
  },
  /** A stream that broke is opened again; one that the unit has ended is asked for. */
  again: (): void => (address ? play() : command("monitorAgain")),
};
