import { playSamples, type SampleOutput } from "./playSamples";
import { recordVideo } from "./recordVideo";
import type { StreamOrder, StreamReport } from "./streamWorker";

/** "unsupported": this browser can't decode it. */
export type StreamEnd = "lost" | "refused" | "unsupported";

export interface StreamHandlers {
  /** The first picture is there. */
  playing(): void;
  /** It is over, for whatever reason but `close`. */
  ended(reason: StreamEnd): void;
}

export interface Stream {
  /** Goes into a `<video muted autoPlay playsInline>`. */
  picture: MediaStream;
  /** Its own sound, silent at first. */
  mute(isMuted: boolean): void;
  /** Makes a film from now on, with its sound also while that is silent. It ends by itself with the stream. */
  record(done: (film: Blob | undefined) => void): { stop(): void };
  /** Ends it; its last picture stays until it is closed. */
  halt(): void;
  close(): void;
}

/** How long a worker has to end its session with the server before it is terminated (ms). */
const WORKER_CLOSE_MS = 2500;

/** Shows what a camera or a door station of the home sees. The address may come from the network. A recording begins `from` (s). */
export function openStream(address: string, handlers: StreamHandlers, from = 0): Stream {
  const worker = new Worker(new URL("./streamWorker.ts", import.meta.url), { type: "module" });
  const track = "MediaStreamTrackGenerator" in window ? new MediaStreamTrackGenerator({ kind: "video" }) : undefined;
  let isMuted = true;
  let rate: number | undefined;
  let output: SampleOutput | undefined;
  let film: { stop(): void } | undefined;

  const order = (wanted: StreamOrder, moved: Transferable[] = []) => worker.postMessage(wanted, moved);
  const halt = () => {
    film?.stop();
    output?.close();
    if (!worker.onmessage) return;
    worker.onmessage = null;
    order({ isOver: true });
    setTimeout(() => worker.terminate(), WORKER_CLOSE_MS);
  };
  const end = (reason: StreamEnd) => {
    halt();
    handlers.ended(reason);
  };
  const listen = () => {
    if (!worker.onmessage) return;
    if (isMuted && !film) {
      if (output) order({ ear: undefined });
      output?.close();
      output = undefined;
      return;
    }
    if (!output && rate) {
      output = playSamples(rate);
      order({ ear: output.input }, [output.input]);
    }
    output?.mute(isMuted);
  };
  worker.onmessage = ({ data }: MessageEvent<StreamReport>) => {
    if ("ended" in data) return end(data.ended);
    if ("playing" in data) return handlers.playing();
    rate = data.rate;
    listen();
  };
  worker.onerror = () => end("lost");
  if (track) order({ address, from, screen: track.writable }, [track.writable]);
  // Not before the caller has what this returns.
  else setTimeout(() => worker.onmessage && end("unsupported"));

  return {
    picture: new MediaStream(track ? [track] : []),
    mute(wanted) {
      isMuted = wanted;
      listen();
    },
    record(done) {
      // Set first: it has the sound come.
      film = { stop() {} };
      listen();
      film = recordVideo([...(track ? [track] : []), ...(output ? [output.record()] : [])], (made) => {
        film = undefined;
        listen();
        done(made);
      });
      return film;
    },
    halt,
    close() {
      halt();
      track?.stop();
    },
  };
}
