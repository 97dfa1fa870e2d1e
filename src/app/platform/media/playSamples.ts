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
export function playSamples(rate: number): SampleOutput {
  const { context, load, leave } = acquireAudioContext(rate);
  let speaker: AudioWorkletNode | undefined;
  let isOver = false;
  const { port1, port2 } = new MessageChannel();
  const loudness = new GainNode(context);
  loudness.connect(context.destination);
  const sound = new GainNode(context);
  sound.connect(loudness);
  load(workletUrl).then(
    () => {
      if (isOver) return;
      speaker = new AudioWorkletNode(context, "speaker", { numberOfInputs: 0 });
      speaker.connect(sound);
      speaker.port.postMessage(port2, [port2]);
    },
    (error) => debug("speaker:", String(error)),
  );
  return {
    input: port1,
    record() {
      const film = new MediaStreamAudioDestinationNode(context);
      sound.connect(film);
      return film.stream.getAudioTracks()[0]!;
    },
    mute(isMuted) {
      loudness.gain.value = isMuted ? 0 : 1;
    },
    close() {
      if (isOver) return;
      isOver = true;
      port1.close();
      for (const node of [sound, loudness]) node.disconnect();
      leave(speaker);
    },
  };
}
