import type { connectTcp } from "../tcp";
import type { StreamEnd } from "./openStream";
import { rtpPacket } from "./rtpPacket";
import { rtspLogin } from "./rtspLogin";
import { headerOf, type RtspReply, rtspReader } from "./rtspReader";
import { soundUnits } from "./soundUnits";
import type { StreamAddress } from "./streamAddress";
import { type SoundTrack, streamTracks } from "./streamTracks";
import { type Picture, videoUnpacker } from "./videoUnpacker";

interface RtspHandlers {
  picture(picture: Picture): void;
  sound(sound: Uint8Array, track: SoundTrack): void;
  ended(reason: StreamEnd): void;
}

/** A server that says nothing for so long is gone (ms). */
const SILENCE = 10_000;
/** How long a session lasts without a sign of life, where the server doesn't tell (s). */
const SESSION = 60;

/** Has a server show its picture and sound, over the one connection, until either side ends it. A recording begins `from` (s). */
export function playRtsp(
  address: StreamAddress,
  connect: typeof connectTcp,
  handlers: RtspHandlers,
  from = 0,
): { close(): void } {
  const takers = new Map<number, (packet: Uint8Array) => void>();
  let answered: ((reply: RtspReply) => void) | undefined;
  let login: ReturnType<typeof rtspLogin>;
  let session: string | undefined;
  let lasts = SESSION;
  let count = 0;
  let silence: ReturnType<typeof setTimeout>;
  let signs: ReturnType<typeof setInterval> | undefined;
  let isOver = false;

  const close = () => {
    isOver = true;
    clearTimeout(silence);
    clearInterval(signs);
    socket.destroy();
  };
  const end = (reason: StreamEnd) => {
    if (isOver) return;
    close();
    handlers.ended(reason);
  };
  const listen = () => {
    clearTimeout(silence);
    silence = setTimeout(() => end("lost"), SILENCE);
  };

  const send = (method: string, url: string, more: string[]) => {
    const lines = [`${method} ${url} RTSP/1.0`, `CSeq: ${++count}`, "User-Agent: home", ...more];
    if (session) lines.push(`Session: ${session}`);
    if (login) lines.push(`Authorization: ${login(method, url)}`);
    socket.write(new TextEncoder().encode(`${lines.join("\r\n")}\r\n\r\n`));
  };
  /** A server may ask who is there at any request, and anew when its question has grown old. */
  const ask = (method: string, url: string, more: string[], done: (reply: RtspReply) => void) => {
    const hear = (mayAsk: boolean) => (reply: RtspReply) => {
      const renewed = mayAsk && reply.status === 401 ? rtspLogin(reply, address) : undefined;
      if (!renewed) return done(reply);
      login = renewed;
      answered = hear(false);
      send(method, url, more);
    };
    answered = hear(true);
    send(method, url, more);
  };
  const order = (method: string, url: string, more: string[], done: (reply: RtspReply) => void) =>
    ask(method, url, more, (reply) => (reply.status === 200 ? done(reply) : end("refused")));

  const setUp = (
    url: string,
    channel: number,
    take: (packet: Uint8Array) => void,
    done: () => void,
    refused = () => end("refused"),
  ) =>
    ask("SETUP", url, [`Transport: RTP/AVP/TCP;unicast;interleaved=${channel}-${channel + 1}`], (reply) => {
      if (reply.status !== 200) return refused();
      const [id, limit] = (headerOf(reply, "Session") ?? "").split(/;\s*timeout=/i);
      session ??= id;
      lasts = Number(limit) || lasts;
      const given = /interleaved=(\d+)/.exec(headerOf(reply, "Transport") ?? "")?.[1];
      takers.set(Number(given ?? channel), take);
      done();
    });
  const play = (url: string) =>
    order("PLAY", url, [`Range: npt=${from.toFixed(3)}-`], () => {
      signs = setInterval(() => ask("GET_PARAMETER", url, [], () => {}), (lasts * 1000) / 2);
    });
  const begin = () =>
    order("DESCRIBE", address.url, ["Accept: application/sdp"], (reply) => {
      const base = headerOf(reply, "Content-Base") || address.url;
      const { video, sound } = streamTracks(reply.body, base);
      if (!video) return end("unsupported");
      const see = videoUnpacker(video, handlers.picture);
      const takeVideo = (bytes: Uint8Array) => {
        const packet = rtpPacket(bytes);
        if (packet?.payload === video.payload) see(packet);
      };
      const takeSound = (bytes: Uint8Array) => {
        const packet = rtpPacket(bytes);
        if (!sound || packet?.payload !== sound.payload) return;
        for (const unit of soundUnits(sound, packet.data)) handlers.sound(unit, sound);
      };
      const start = () => play(base);
      // A picture without its sound is better than none.
      setUp(video.url, 0, takeVideo, () => (sound ? setUp(sound.url, 2, takeSound, start, start) : start()));
    });

  const read = rtspReader({
    reply(reply) {
      const hear = answered;
      answered = undefined;
      if (!isOver) hear?.(reply);
    },
    packet: (channel, packet) => !isOver && takers.get(channel)?.(packet),
  });
  const socket = connect(address.host, address.port, {
    connect: begin,
    data(bytes) {
      listen();
      if (!read(bytes)) end("lost");
    },
    close: () => end("lost"),
  });
  listen();
  return { close };
}
