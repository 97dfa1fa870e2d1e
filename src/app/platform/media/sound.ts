import { debug } from "#app/base/debug";
import { acquireAudioContext } from "./acquireAudioContext";
import { decodeALaw, encodeALaw } from "./g711";
import workletUrl from "./microphone.worklet?worker&url";
import { playSamples } from "./playSamples";

/** How talk is coded on its way: A-law, 8000 samples a second. Nothing else knows it. */
const [RATE, decode, encode] = [8000, decodeALaw, encodeALaw];

/** "missing": there is none, or it doesn't work. */
export type MicrophoneError = "missing" | "refused";

/** Plays what the other side says. */
export function openSpeaker(): { play(sound: Uint8Array): void; close(): void } {
  const { input, close } = playSamples(RATE);
  return { play: (sound) => input.postMessage(decode(sound)), close };
}

/** Has the phone ask for leave ahead of the talk, unless the user has decided already. It may find that there is none. */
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

/** Hears the user until it is closed, 20 ms at a time. It asks for leave where that is needed. */
export function openMicrophone(
  heard: (sound: Uint8Array) => void,
  failed: (fault: MicrophoneError) => void,
): { close(): void } {
  const { context, load, leave } = acquireAudioContext(RATE);
  let microphone: MediaStream | undefined;
  let source: MediaStreamAudioSourceNode | undefined;
  let ear: AudioWorkletNode | undefined;
  let isOver = false;

  const release = () => {
    for (const track of microphone?.getTracks() ?? []) track.stop();
  };
  const close = () => {
    if (isOver) return;
    isOver = true;
    release();
    source?.disconnect();
    leave(ear);
  };
  const fail = (fault: MicrophoneError) => {
    if (isOver) return;
    close();
    failed(fault);
  };
  const open = async () => {
    const opened = await navigator.mediaDevices.getUserMedia({
      audio: { echoCancellation: true, noiseSuppression: true, autoGainControl: true },
    });
    microphone = opened;
    // Closed while the user was still being asked.
    if (isOver) return release();
    for (const track of opened.getTracks()) track.onended = () => fail("missing");
    await load(workletUrl);
    if (isOver) return;
    ear = new AudioWorkletNode(context, "microphone", { channelCount: 1, channelCountMode: "explicit" });
    ear.port.onmessage = ({ data }: MessageEvent<Float32Array>) => !isOver && heard(encode(data));
    source = context.createMediaStreamSource(opened);
    source.connect(ear);
    // Only what leads to the speaker runs; the worklet gives silence there.
    ear.connect(context.destination);
  };
  open().catch((error) => {
    debug("microphone:", String(error));
    fail(error instanceof DOMException && error.name === "NotAllowedError" ? "refused" : "missing");
  });
  return { close };
}
