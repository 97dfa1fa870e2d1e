import { concatBytes } from "@noble/hashes/utils.js";

export interface RtspReply {
  status: number;
  /** The status line and the headers. */
  head: string;
  body: string;
}

interface RtspParts {
  reply(reply: RtspReply): void;
  packet(channel: number, packet: Uint8Array): void;
}

/** Maximum length of a reply and of its headers (bytes). */
const [MAX_LENGTH, MAX_HEADER_LENGTH] = [64 * 1024, 8 * 1024];
const PACKET_START = 0x24;

const text = (bytes: Uint8Array): string => new TextDecoder().decode(bytes);

export const headerOf = ({ head }: RtspReply, name: string): string | undefined =>
  new RegExp(`^${name}:(.*)$`, "im").exec(head)?.[1].trim();

function headerEnd(bytes: Uint8Array): number {
  for (let at = bytes.indexOf(13); at >= 0; at = bytes.indexOf(13, at + 1)) {
    if (bytes[at + 1] === 10 && bytes[at + 2] === 13 && bytes[at + 3] === 10) return at + 4;
  }
  return -1;
}

/** Splits the data of a connection into replies and packets. The reader returns false if the data is invalid. */
export function rtspReader(parts: RtspParts): (bytes: Uint8Array) => boolean {
  let rest: Uint8Array = new Uint8Array();

  // `readPacket` and `readReply` return the length of the item at the start of `rest`, 0 if it is incomplete, and
  // `undefined` if it is invalid.
  const readPacket = (): number => {
    const length = 4 + ((rest[2] << 8) | rest[3]);
    if (rest.length < 4 || rest.length < length) return 0;
    parts.packet(rest[1], rest.subarray(4, length));
    return length;
  };
  const readReply = (): number | undefined => {
    const headLength = headerEnd(rest);
    if (headLength > MAX_HEADER_LENGTH) return undefined;
    if (headLength < 0)
      return rest.length < MAX_HEADER_LENGTH && "RTSP/1.".startsWith(text(rest.subarray(0, 7))) ? 0 : undefined;
    const head = text(rest.subarray(0, headLength)).replaceAll("\r", "");
    const status = Number(/^RTSP\/1\.\d (\d{3})\b/.exec(head)?.[1]);
    const length = headLength + Number(headerOf({ status, head, body: "" }, "Content-Length") ?? 0);
    if (!status || !(length >= headLength && length <= MAX_LENGTH)) return undefined;
    if (rest.length < length) return 0;
    parts.reply({ status, head, body: text(rest.subarray(headLength, length)) });
    return length;
  };

  return (bytes) => {
    rest = concatBytes(rest, bytes);
    while (rest.length > 0) {
      const length = rest[0] === PACKET_START ? readPacket() : readReply();
      if (length === undefined) return false;
      if (length === 0) break;
      rest = rest.subarray(length);
    }
    return true;
  };
}
