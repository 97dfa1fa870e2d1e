import { openSampleOutput, type SampleOutput } from "./openSampleOutput";
import { recordVideo } from "./recordVideo";
import type { StreamCommand, StreamReport } from "./streamWorker";

/** Why a stream has ended. "unsupported": this browser can't decode it. */
export type StreamEnd = "lost" | "refused" | "unsupported";

export interface StreamHandlers {
  /** Called when the first frame is shown. */
  playing(): void;
  /** Called when the stream has ended, but not after `halt` or `close`. */
  ended(reason: StreamEnd): void;
}

export interface Stream {
  /** The video, for a `<video muted autoPlay playsInline>`. */
  picture: MediaStream;
  /** Mutes the stream's audio, or turns it on. It is muted at first. */
  mute(isMuted: boolean): void;
  /** Records the stream until `stop` is called or the stream ends, with its audio even if that is muted. */
  record(done: (film: Blob | undefined) => void): { stop(): void };
  /** Ends the stream. Its last frame stays visible until `close` is called. */
  halt(): void;
  close(): void;
}

/** How long a worker has to end its session with the server before it is terminated (ms). */
const WORKER_CLOSE_MS = 2500;

/** Opens the video of a camera or door station. `address` may be untrusted. A recording starts at `from` (s). */
export function openStream(address: string, handlers: StreamHandlers, from = 0): Stream {
  const worker = new Worker(new URL("./streamWorker.ts", import.meta.url), { type: "module" });
  const track = "MediaStreamTrackGenerator" in window ? new MediaStreamTrackGenerator({ kind: "video" }) : undefined;
  let isMuted = true;
  let rate: number | undefined;
  let output: SampleOutput | undefined;
  let recording: { stop(): void } | undefined;

  const send = (message: StreamCommand, moved: Transferable[] = []) => worker.postMessage(message, moved);
  const halt = () => {
    recording?.stop();
    output?.close();
    if (!worker.onmessage) return;
    worker.onmessage = null;
    send({ isOver: true });
    setTimeout(() => worker.terminate(), WORKER_CLOSE_MS);
  };
  const end = (reason: StreamEnd) => {
    halt();
    handlers.ended(reason);
  };
  const updateAudio = () => {
    if (!worker.onmessage) return;
    if (isMuted && !recording) {
      if (output) send({ audioPort: undefined });
      output?.close();
      output = undefined;
      return;
    }
    if (!output && rate) {
      output = openSampleOutput(rate);
      send({ audioPort: output.input }, [output.input]);
    }
    output?.mute(isMuted);
  };
  worker.onmessage = ({ data }: MessageEvent<StreamReport>) => {
    if ("ended" in data) return end(data.ended);
    if ("playing" in data) return handlers.playing();
    rate = data.rate;
    updateAudio();
  };
  worker.onerror = () => end("lost");
  if (track) send({ address, from, screen: track.writable }, [track.writable]);
  // Report the error after the caller has received the return value.
  else setTimeout(() => worker.onmessage && end("unsupported"));

  return {
    picture: new MediaStream(track ? [track] : []),
    mute(newMuted) {
      isMuted = newMuted;
      updateAudio();
    },
    record(done) {
      // `recordVideo` needs the audio output, which `updateAudio` only starts if `recording` is set.
      recording = { stop() {} };
      updateAudio();
      recording = recordVideo([...(track ? [track] : []), ...(output ? [output.record()] : [])], (made) => {
        recording = undefined;
        updateAudio();
        done(made);
      });
      return recording;
    },
    halt,
    close() {
      halt();
      track?.stop();
    },
  };
}
