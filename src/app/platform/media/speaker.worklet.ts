/** Buffer at the start, which bridges network delays, and its maximum, above which it drops the oldest audio (s). */
const [START_BUFFER_S, MAX_BUFFER_S] = [0.08, 0.3];

class Speaker extends AudioWorkletProcessor {
  #blocks: Float32Array[] = [];
  #length = 0;
  #isPlaying = false;
  #isOver = false;

  constructor() {
    super();
    this.port.onmessage = ({ data: input }: MessageEvent<MessagePort | "end">) => {
      if (input === "end") this.#isOver = true;
      else input.onmessage = ({ data }: MessageEvent<Float32Array>) => this.#take(data);
    };
  }

  #take(samples: Float32Array): void {
    this.#blocks.push(samples);
    this.#length += samples.length;
    if (this.#length <= MAX_BUFFER_S * sampleRate) return;
    while (this.#blocks.length > 1 && this.#length > START_BUFFER_S * sampleRate) {
      this.#length -= this.#blocks.shift()!.length;
    }
  }

  process(_: unknown, [[out]]: Float32Array[][]): boolean {
    this.#isPlaying ||= this.#length >= START_BUFFER_S * sampleRate;
    for (let at = 0; this.#isPlaying && at < out.length; ) {
      const [next] = this.#blocks;
      if (!next) {
        this.#isPlaying = false;
        break;
      }
      const part = next.subarray(0, out.length - at);
      out.set(part, at);
      at += part.length;
      this.#length -= part.length;
      if (part.length === next.length) this.#blocks.shift();
      else this.#blocks[0] = next.subarray(part.length);
    }
    return !this.#isOver;
  }
}

registerProcessor("speaker", Speaker);
