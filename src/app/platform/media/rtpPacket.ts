export interface RtpPacket {
  payload: number;
  /** The last packet of its video frame. */
  isLast: boolean;
  number: number;
  time: number;
  data: Uint8Array;
}

/** Parses a packet of a stream. Returns `undefined` if it is truncated or has another format. */
export function parseRtpPacket(bytes: Uint8Array): RtpPacket | undefined {
  if (bytes.length < 12 || bytes[0] >> 6 !== 2) return undefined;
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  let begin = 12 + (bytes[0] & 15) * 4;
  if (bytes[0] & 0x10) {
    if (begin + 4 > bytes.length) return undefined;
    begin += 4 + view.getUint16(begin + 2) * 4;
  }
  const end = bytes.length - (bytes[0] & 0x20 ? bytes[bytes.length - 1] : 0);
  if (begin >= end) return undefined;
  return {
    payload: bytes[1] & 127,
    isLast: bytes[1] > 127,
    number: view.getUint16(2),
    time: view.getUint32(4),
    data: bytes.subarray(begin, end),
  };
}
