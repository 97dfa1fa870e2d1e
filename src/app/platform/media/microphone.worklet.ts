/** Collects the microphone's samples into blocks of 20 ms. */
class Microphone extends AudioWorkletProcessor {
  #block = new Float32Array(sampleRate / 50);
  #filled = 0;
  #isOver = false;

  constructor() {
    super();
    this.port.onmessage = () => {
      this.#isOver = true;
    };
  }

  process([[heard]]: Float32Array[][]): boolean {
    for (const sample of heard ?? []) {
      this.#block[this.#filled++] = sample;
      if (this.#filled < this.#block.length) continue;
      this.port.postMessage(this.#block);
      this.#filled = 0;
    }
    return !this.#isOver;
  }
}

registerProcessor("microphone", Microphone);
