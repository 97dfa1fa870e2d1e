/** A message on the connection to a gateway. */
export interface GatewayFrame {
  topic: string;
  payload: string;
}

const START_BYTE = 0x7f;
/** Length of the start byte and the two length fields. */
const HEADER_LENGTH = 9;
/** Maximum length (bytes) of a topic or payload. A longer one is invalid: the reader would wait forever for its end. */
const MAX_LENGTH = 32 * 1024 * 1024;

const encoder = new TextEncoder();
const decoder = new TextDecoder();

/** Encodes a frame: the start byte, then topic and payload, each after its length in bytes. */
export function encodeFrame({ topic, payload }: GatewayFrame): Uint8Array<ArrayBuffer> {
  const [name, text] = [encoder.encode(topic), encoder.encode(payload)];
  const frame = new Uint8Array(HEADER_LENGTH + name.length + text.length);
  const lengths = new DataView(frame.buffer);
  frame[0] = START_BYTE;
  lengths.setUint32(1, name.length, true);
  frame.set(name, 5);
  lengths.setUint32(5 + name.length, text.length, true);
  frame.set(text, HEADER_LENGTH + name.length);
  return frame;
}

/** Whether a frame is a heartbeat, to which the phone must reply with the same frame. */
export const isHeartbeat = ({ topic, payload }: GatewayFrame): boolean => topic === "" && payload === "";

/** Reads frames from a stream of bytes, regardless of how the stream was split. */
export class FrameReader {
  #bytes = new Uint8Array(4096);
  /** Start and end of the bytes that don't form a complete frame yet. */
  #start = 0;
  #end = 0;

  /** Whether the data is invalid. Then nothing after it can be read either. */
  isBroken = false;

  *read(bytes: Uint8Array): Generator<GatewayFrame, void> {
    this.#append(bytes);
    for (let frame = this.#next(); frame; frame = this.#next()) yield frame;
  }

  #append(bytes: Uint8Array): void {
    const remaining = this.#end - this.#start;
    if (this.#end + bytes.length > this.#bytes.length) {
      const old = this.#bytes;
      // Twice the required length, because a long frame arrives in many parts.
      if (remaining + bytes.length > old.length) this.#bytes = new Uint8Array(2 * (remaining + bytes.length));
      this.#bytes.set(old.subarray(this.#start, this.#end));
      [this.#start, this.#end] = [0, remaining];
    }
    this.#bytes.set(bytes, this.#end);
    this.#end += bytes.length;
  }

  #next(): GatewayFrame | undefined {
    const view = new DataView(this.#bytes.buffer, this.#start, this.#end - this.#start);
    /** Returns the length stored at `offset`, `undefined` until that many bytes have arrived after it. */
    const lengthAt = (offset: number): number | undefined => {
      if (view.byteLength < offset + 4) return undefined;
      const length = view.getUint32(offset, true);
      if (length > MAX_LENGTH) this.isBroken = true;
      return view.byteLength < offset + 4 + length ? undefined : length;
    };
    const topic = lengthAt(1);
    const payload = topic === undefined ? undefined : lengthAt(5 + topic);
    if (topic === undefined || payload === undefined) return undefined;
    const text = (offset: number, length: number) =>
      decoder.decode(this.#bytes.subarray(this.#start + offset, this.#start + offset + length));
    const frame = { topic: text(5, topic), payload: text(HEADER_LENGTH + topic, payload) };
    this.#start += HEADER_LENGTH + topic + payload;
    return frame;
  }
}
