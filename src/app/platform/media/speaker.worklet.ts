/** Buffer at the start, which bridges network delays, and its maximum, above which it drops the oldest audio (s). */
const [AHEAD, LATE] = [0.08, 0.3];

class Speaker extends AudioWorkletProcessor {
  #waiting: Float32Array[] = [];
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
    this.#waiting.push(samples);
    this.#length += samples.length;
    if (this.#length <= LATE * sampleRate) return;
    while (this.#waiting.length > 1 && this.#length > AHEAD * sampleRate) {
      this.#length -= this.#waiting.shift()!.length;
    }
  }

  process(_: unknown, [[out]]: Float32Array[][]): boolean {
    this.#isPlaying ||= this.#length >= AHEAD * sampleRate;
    for (let at = 0; this.#isPlaying && at < out.length; ) {
      const [next] = this.#waiting;
      if (!next) {
        this.#isPlaying = false;
        break;
      }
      const part = next.subarray(0, out.length - at);
      out.set(part, at);
      at += part.length;
      this.#length -= part.length;
      if (part.length === next.length) this.#waiting.shift();
      else this.#waiting[0] = next.subarray(part.length);
    }
    return !this.#isOver;
  }
}

registerProcessor("speaker", Speaker);
