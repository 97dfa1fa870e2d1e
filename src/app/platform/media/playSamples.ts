import { debug } from "../../base/debug";
import workletUrl from "./speaker.worklet?worker&url";

export interface SampleOutput {
  /** Takes blocks of samples (`Float32Array`); a worker may get it. */
  input: MessagePort;
  close(): void;
}

/** Plays samples as they come. A phone lets it be heard once its user has touched the page. */
export function playSamples(rate: number): SampleOutput {
  const context = new AudioContext({ sampleRate: rate, latencyHint: "interactive" });
  const { port1, port2 } = new MessageChannel();
  context.audioWorklet.addModule(workletUrl).then(
    () => {
      if (context.state === "closed") return;
      const speaker = new AudioWorkletNode(context, "speaker", { numberOfInputs: 0 });
      speaker.connect(context.destination);
      speaker.port.postMessage(port2, [port2]);
    },
    (error) => debug("speaker:", String(error)),
  );
  return {
    input: port1,
    close: () => void (context.state !== "closed" && context.close()),
  };
}
