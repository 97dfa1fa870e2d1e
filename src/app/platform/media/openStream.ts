import { playSamples, type SampleOutput } from "./playSamples";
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
  close(): void;
}

/** Shows what a camera or a door station of the home sees. The address may come from the network. */
export function openStream(address: string, handlers: StreamHandlers): Stream {
  const worker = new Worker(new URL("./streamWorker.ts", import.meta.url), { type: "module" });
  const track = "MediaStreamTrackGenerator" in window ? new MediaStreamTrackGenerator({ kind: "video" }) : undefined;
  let isMuted = true;
  let rate: number | undefined;
  let output: SampleOutput | undefined;

  const order = (wanted: StreamOrder, moved: Transferable[] = []) => worker.postMessage(wanted, moved);
  const close = () => {
    worker.onmessage = null;
    output?.close();
    // The picture goes with its track: whoever shows it may keep the last one first.
    setTimeout(() => {
      worker.terminate();
      track?.stop();
    });
  };
  const end = (reason: StreamEnd) => {
    close();
    handlers.ended(reason);
  };
  const listen = () => {
    if (output || isMuted || !rate) return;
    output = playSamples(rate);
    order({ ear: output.input }, [output.input]);
  };
  worker.onmessage = ({ data }: MessageEvent<StreamReport>) => {
    if ("ended" in data) return end(data.ended);
    if ("playing" in data) return handlers.playing();
    rate = data.rate;
    listen();
  };
  worker.onerror = () => end("lost");
  if (track) order({ address, screen: track.writable }, [track.writable]);
  // Not before the caller has what this returns.
  else setTimeout(() => worker.onmessage && end("unsupported"));

  return {
    picture: new MediaStream(track ? [track] : []),
    mute(wanted) {
      isMuted = wanted;
      if (!isMuted) return listen();
      order({ ear: undefined });
      output?.close();
      output = undefined;
    },
    close,
  };
}
