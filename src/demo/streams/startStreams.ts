import { createSocket } from "node:dgram";
import type { Socket } from "node:net";
import { acceptSockets } from "../network/acceptSockets";
import { bellSound, PACKETS_PER_SECOND, SOUND_RATE, soundPacket } from "./bell";
import { RtpTrack, type SendPacket } from "./RtpTrack";
import { startTicker } from "./startTicker";
import { decoderSettingsOf, FRAME_RATE, type VideoFrames, videosByPath } from "./videosByPath";

const VIDEO_CLOCK = 90_000;
/** Number of frames from one key frame to the next. A film can start only at a key frame. */
const KEY_FRAME_INTERVAL = 2 * FRAME_RATE;
const [H264, A_LAW] = [96, 8];
/** Session timeout (s). A player that sends nothing for longer is disconnected. */
const SESSION_TIMEOUT_S = 60;
/** Maximum number of unsent bytes for a slow phone. Further frames are dropped. */
const MAX_UNSENT_BYTES = 512 * 1024;
const MAX_REQUEST_LENGTH = 8192;
/** Some cameras only send over UDP. */
const UDP_ONLY = /^garden/;

interface Request {
  method: string;
  /** The film, and in a SETUP request one of its tracks. */
  path: string[];
  headers: Record<string, string>;
}

interface Answer {
  status?: string;
  headers?: Record<string, string>;
  body?: string;
}

function parse(text: string): Request {
  const [first, ...lines] = text.split("\r\n");
  const [method, address = ""] = first.split(" ");
  const headers = lines.map((line) => /^([^:]+):\s*(.*)$/.exec(line)?.slice(1) ?? []);
  return {
    method,
    path: address.replace(/^rtsps?:\/\/[^/]*\/?/i, "").split("/"),
    headers: Object.fromEntries(headers.map(([name = "", value = ""]) => [name.toLowerCase(), value])),
  };
}

function describe(film: VideoFrames): string {
  const settings = decoderSettingsOf(film);
  const profile = settings[0].subarray(1, 4).toString("hex");
  const sets = settings.map((unit) => unit.toString("base64")).join(",");
  return [
    ...["v=0", "o=- 1 1 IN IP4 0.0.0.0", "s=-", "t=0 0", "a=control:*"],
    `m=video 0 RTP/AVP ${H264}`,
    `a=rtpmap:${H264} H264/${VIDEO_CLOCK}`,
    `a=fmtp:${H264} packetization-mode=1;profile-level-id=${profile};sprop-parameter-sets=${sets}`,
    "a=control:0",
    `m=audio 0 RTP/AVP ${A_LAW}`,
    `a=rtpmap:${A_LAW} PCMA/${SOUND_RATE}`,
    ...["a=control:1", ""],
  ].join("\r\n");
}

interface Shown {
  film: VideoFrames;
  /** Number of frames. */
  length: number;
}

/**
 * Returns the film for a path. It repeats endlessly, unless the path includes a number of seconds ("room-84"): that is
 * a recording, which ends.
 */
function shownBy(name: string): Shown | undefined {
  const [, title, seconds = Infinity] = /^(\w+?)(?:-(\d+))?$/.exec(name) ?? [];
  return title && Object.hasOwn(videosByPath, title)
    ? { film: videosByPath[title], length: Number(seconds) * FRAME_RATE }
    : undefined;
}

/** Returns the frame from which to play a recording. It must be a key frame. */
function startFrameOf(range = ""): number {
  const seconds = Number(/npt=([\d.]+)/.exec(range)?.[1] ?? 0);
  return Math.floor((seconds * FRAME_RATE) / KEY_FRAME_INTERVAL) * KEY_FRAME_INTERVAL;
}

/** A connected player. */
class Viewer {
  /** Video and audio, if the player has requested them. */
  readonly #tracks: (RtpTrack | undefined)[] = [];
  #waiting = Buffer.alloc(0);
  #lastMessageAt = Date.now();
  #stop = () => {};
  readonly #datagrams = createSocket("udp4");

  constructor(private readonly socket: Socket) {
    socket.on("close", () => {
      this.#stop();
      this.#datagrams.close();
    });
    socket.on("data", (bytes) => this.#read(bytes));
  }

  #read(bytes: Buffer): void {
    this.#lastMessageAt = Date.now();
    this.#waiting = Buffer.concat([this.#waiting, bytes]);
    for (let size = this.#sizeOfNext(); size > 0; size = this.#sizeOfNext()) {
      const next = this.#waiting.subarray(0, size);
      this.#waiting = this.#waiting.subarray(size);
      // Messages that start with "$" are reports about the received stream.
      if (next[0] !== 0x24) this.#reply(parse(next.toString().trimEnd()));
    }
    if (this.#waiting.length > MAX_REQUEST_LENGTH) this.socket.destroy();
  }

  /** Returns the size of the next message, or 0 if it isn't complete yet. */
  #sizeOfNext(): number {
    const { length } = this.#waiting;
    if (this.#waiting[0] !== 0x24) {
      const end = this.#waiting.indexOf("\r\n\r\n");
      if (end < 0) return 0;
      const body = /^content-length: *(\d+)/im.exec(this.#waiting.toString("latin1", 0, end));
      const size = end + 4 + Number(body?.[1] ?? 0);
      return length < size ? 0 : size;
    }
    const size = length < 4 ? 4 : 4 + this.#waiting.readUInt16BE(2);
    return length < size ? 0 : size;
  }

  /** Returns a function that sends a track's packets, or `undefined` if the film doesn't support this transport. */
  #senderOf(name: string, transport = ""): SendPacket | undefined {
    const [, channel, port] = /TCP.*interleaved=(\d+)|client_port=(\d+)/.exec(transport) ?? [];
    if (Number(port) < 65_535 && UDP_ONLY.test(name))
      return (packet, isReport) =>
        this.#datagrams.send(packet, Number(port) + Number(isReport ?? false), this.socket.remoteAddress, () => {});
    if (!channel || UDP_ONLY.test(name)) return undefined;
    return (packet, isReport) => {
      const head = Buffer.of(0x24, Number(channel) + Number(isReport ?? false), packet.length >> 8, packet.length);
      this.socket.write(Buffer.concat([head, packet]));
    };
  }

  #reply(request: Request): void {
    const { status = "200 OK", headers = {}, body = "" } = this.#answer(request);
    const all = { CSeq: request.headers["cseq"] ?? "0", ...headers, "Content-Length": String(body.length) };
    const lines = Object.entries(all).map(([name, value]) => `${name}: ${value}`);
    this.socket.write([`RTSP/1.0 ${status}`, ...lines, "", body].join("\r\n"));
    if (request.method === "TEARDOWN") this.socket.end();
  }

  #answer({ method, path: [name, track], headers }: Request): Answer {
    const session = { Session: `1;timeout=${SESSION_TIMEOUT_S}` };
    if (method === "OPTIONS") return { headers: { Public: "DESCRIBE, SETUP, PLAY, GET_PARAMETER, TEARDOWN" } };
    if (method === "GET_PARAMETER" || method === "TEARDOWN") return { headers: session };
    const shown = shownBy(name);
    if (!shown) return { status: "404 Not Found" };
    const { film } = shown;
    switch (method) {
      case "DESCRIBE":
        return { headers: { "Content-Type": "application/sdp" }, body: describe(film) };
      case "SETUP": {
        const send = this.#senderOf(name, headers["transport"]);
        if (!send) return { status: "461 Unsupported Transport" };
        this.#tracks[Number(track === "1")] = new RtpTrack(send, track === "1" ? A_LAW : H264);
        return { headers: { ...session, Transport: headers["transport"] } };
      }
      case "PLAY":
        if (this.#tracks.length === 0) return { status: "455 Method Not Valid in This State" };
        // The reply must be sent before the stream.
        setImmediate(() => this.#play(shown, startFrameOf(headers["range"])));
        return { headers: session };
      default:
        return { status: "501 Not Implemented" };
    }
  }

  /** Plays a film from a key frame on, and repeats it from its start. */
  #play({ film, length }: Shown, from: number): void {
    if (this.socket.destroyed) return;
    const [picture, sound] = this.#tracks;
    this.#stop();
    const stops = [
      startTicker(FRAME_RATE, (at) => {
        if (Date.now() - this.#lastMessageAt > SESSION_TIMEOUT_S * 1000) this.socket.destroy();
        if (at + from === length) picture?.end();
        if (at + from >= length) return;
        if (this.socket.writableLength > MAX_UNSENT_BYTES) picture?.skip();
        else picture?.picture((at * VIDEO_CLOCK) / FRAME_RATE, film[(at + from) % film.length]);
      }),
      startTicker(PACKETS_PER_SECOND, (at) => {
        if (sound && (at * FRAME_RATE) / PACKETS_PER_SECOND + from < length)
          sound.sound((at * SOUND_RATE) / PACKETS_PER_SECOND, soundPacket(bellSound, at));
      }),
    ];
    this.#stop = () => {
      for (const stop of stops) stop();
    };
  }
}

/** The streams of the home's cameras and door stations. The path selects the film: `rtsp://…/gate`. */
export const startStreams = (port: number) => acceptSockets(port, (socket) => void new Viewer(socket));
