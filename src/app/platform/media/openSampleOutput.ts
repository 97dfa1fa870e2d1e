import { debug } from "#app/base/debug";
import { acquireAudioContext } from "./acquireAudioContext";
import workletUrl from "./speaker.worklet?worker&url";

export interface SampleOutput {
  /** Receives blocks of samples (`Float32Array`). Can be transferred to a worker. */
  input: MessagePort;
  /** Returns a track for a recording, with the audio even if it is muted. */
  record(): MediaStreamTrack;
  mute(isMuted: boolean): void;
  close(): void;
}

/** Plays samples as they arrive. Phones play them only after the user has touched the page. */
export function openSampleOutput(rate: number): SampleOutput {
  const { context, load, release } = acquireAudioContext(rate);
  let speaker: AudioWorkletNode | undefined;
  let isClosed = false;
  const { port1, port2 } = new MessageChannel();
  const volume = new GainNode(context);
  volume.connect(context.destination);
  const sound = new GainNode(context);
  sound.connect(volume);
  load(workletUrl).then(
    () => {
      if (isClosed) return;
      speaker = new AudioWorkletNode(context, "speaker", { numberOfInputs: 0 });
      speaker.connect(sound);
      speaker.port.postMessage(port2, [port2]);
    },
    (error) => debug("speaker:", String(error)),
  );
  return {
    input: port1,
    record() {
      const destination = new MediaStreamAudioDestinationNode(context);
      sound.connect(destination);
      return destination.stream.getAudioTracks()[0]!;
    },
    mute(isMuted) {
      volume.gain.value = isMuted ? 0 : 1;
    },
    close() {
      if (isClosed) return;
      isClosed = true;
      port1.close();
      for (const node of [sound, volume]) node.disconnect();
      release(speaker);
    },
  };
}
