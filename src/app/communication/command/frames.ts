/** One message on the link to a gateway. */
export interface GatewayFrame {
  topic: string;
  payload: string;
}

const START = 0x7f;
/** The start byte and the two lengths. */
const HEAD = 9;
/** No gateway says more at once: a longer one is nonsense, for whose end the reader would wait for ever. */
const FRAME_LIMIT = 32 * 1024 * 1024;

const encoder = new TextEncoder();
const decoder = new TextDecoder();

/** The start byte, then topic and payload, each after its length in bytes. */
export function encodeFrame({ topic, payload }: GatewayFrame): Uint8Array<ArrayBuffer> {
  const [name, text] = [encoder.encode(topic), encoder.encode(payload)];
  const frame = new Uint8Array(HEAD + name.length + text.length);
  const lengths = new DataView(frame.buffer);
  frame[0] = START;
  lengths.setUint32(1, name.length, true);
  frame.set(name, 5);
  lengths.setUint32(5 + name.length, text.length, true);
  frame.set(text, HEAD + name.length);
  return frame;
}

/** Says that the link still stands, and is to be answered with the same. */
export const isHeartbeat = ({ topic, payload }: GatewayFrame): boolean => topic === "" && payload === "";

/** Takes frames out of the bytes of a link, however these were cut. */
export class FrameReader {
  #bytes = new Uint8Array(4096);
  /** Where the bytes begin and end that belong to no whole frame yet. */
  #start = 0;
  #end = 0;

  /** What came is no frame, so nothing after it can be read either. */
  isBroken = false;

  *read(bytes: Uint8Array): Generator<GatewayFrame, void> {
    this.#append(bytes);
    for (let frame = this.#next(); frame; frame = this.#next()) yield frame;
  }

  #append(bytes: Uint8Array): void {
    const kept = this.#end - this.#start;
    if (this.#end + bytes.length > this.#bytes.length) {
      const old = this.#bytes;
      // Twice the need: a long frame comes in many reads.
      if (kept + bytes.length > old.length) this.#bytes = new Uint8Array(2 * (kept + bytes.length));
      this.#bytes.set(old.subarray(this.#start, this.#end));
      [this.#start, this.#end] = [0, kept];
    }
    this.#bytes.set(bytes, this.#end);
    this.#end += bytes.length;
  }

  #next(): GatewayFrame | undefined {
    const view = new DataView(this.#bytes.buffer, this.#start, this.#end - this.#start);
    /** The length that stands at `place`, once it and as many bytes are there. */
    const lengthAt = (place: number): number | undefined => {
      if (view.byteLength < place + 4) return undefined;
      const length = view.getUint32(place, true);
      if (length > FRAME_LIMIT) this.isBroken = true;
      return view.byteLength < place + 4 + length ? undefined : length;
    };
    const topic = lengthAt(1);
    const payload = topic === undefined ? undefined : lengthAt(5 + topic);
    if (topic === undefined || payload === undefined) return undefined;
    const text = (place: number, length: number) =>
      decoder.decode(this.#bytes.subarray(this.#start + place, this.#start + place + length));
    const frame = { topic: text(5, topic), payload: text(HEAD + topic, payload) };
    this.#start += HEAD + topic + payload;
    return frame;
  }
}
