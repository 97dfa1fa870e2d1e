import { debug } from "#app/base/debug";
import { acquireAudioContext } from "./acquireAudioContext";
import { decodeALaw, encodeALaw } from "./g711";
import workletUrl from "./microphone.worklet?worker&url";
import { openSampleOutput } from "./openSampleOutput";

/** Audio format of door calls: A-law with 8000 samples per second. Only this file depends on it. */
const [RATE, decode, encode] = [8000, decodeALaw, encodeALaw];

/** "missing": there is no microphone, or it doesn't work. */
export type MicrophoneError = "missing" | "refused";

/** Plays the visitor's voice. */
export function openSpeaker(): { play(sound: Uint8Array): void; close(): void } {
  const { input, close } = openSampleOutput(RATE);
  return { play: (sound) => input.postMessage(decode(sound)), close };
}

/**
 * Requests access to the microphone before a call, if the user hasn't decided yet. Returns "missing" if there is none.
 */
export async function askForMicrophone(): Promise<"missing" | undefined> {
  try {
    const { state } = await navigator.permissions.query({ name: "microphone" as PermissionName });
    if (state !== "prompt") return undefined;
    const opened = await navigator.mediaDevices.getUserMedia({ audio: true });
    for (const track of opened.getTracks()) track.stop();
  } catch (error) {
    debug("microphone:", String(error));
    if (error instanceof DOMException && error.name === "NotFoundError") return "missing";
  }
  return undefined;
}

/** Records the user's voice in blocks of 20 ms until it is closed. Requests access if needed. */
export function openMicrophone(
  onSound: (sound: Uint8Array) => void,
  onError: (error: MicrophoneError) => void,
): { close(): void } {
  const { context, load, release: leave } = acquireAudioContext(RATE);
  let microphone: MediaStream | undefined;
  let source: MediaStreamAudioSourceNode | undefined;
  let worklet: AudioWorkletNode | undefined;
  let isClosed = false;

  const release = () => {
    for (const track of microphone?.getTracks() ?? []) track.stop();
  };
  const close = () => {
    if (isClosed) return;
    isClosed = true;
    release();
    source?.disconnect();
    leave(worklet);
  };
  const fail = (error: MicrophoneError) => {
    if (isClosed) return;
    close();
    onError(error);
  };
  const open = async () => {
    const opened = await navigator.mediaDevices.getUserMedia({
      audio: { echoCancellation: true, noiseSuppression: true, autoGainControl: true },
    });
    microphone = opened;
    // The microphone was closed while the permission prompt was open.
    if (isClosed) return release();
    for (const track of opened.getTracks()) track.onended = () => fail("missing");
    await load(workletUrl);
    if (isClosed) return;
    worklet = new AudioWorkletNode(context, "microphone", { channelCount: 1, channelCountMode: "explicit" });
    worklet.port.onmessage = ({ data }: MessageEvent<Float32Array>) => !isClosed && onSound(encode(data));
    source = context.createMediaStreamSource(opened);
    source.connect(worklet);
    // A worklet only runs if it is connected to the output. This one outputs silence.
    worklet.connect(context.destination);
  };
  open().catch((error) => {
    debug("microphone:", String(error));
    fail(error instanceof DOMException && error.name === "NotAllowedError" ? "refused" : "missing");
  });
  return { close };
}
