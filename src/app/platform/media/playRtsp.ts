import { uuid } from "#app/base/uuid";
import type { bindUdpPortPair } from "../bindUdpPortPair";
import type { connectTcp } from "../tcp";
import { audioUnits } from "./audioUnits";
import type { StreamEnd } from "./openStream";
import type { RtpPacket } from "./rtpPacket";
import { rtpTransport } from "./rtpTransport";
import { headerOf, type RtspReply, rtspReader } from "./rtspReader";
import { rtspSession } from "./rtspSession";
import { type StreamAddress, streamAddress } from "./streamAddress";
import { type SoundTrack, streamTracks } from "./streamTracks";
import { type Picture, videoUnpacker } from "./videoUnpacker";

interface RtspHandlers {
  picture(picture: Picture): void;
  sound(sound: Uint8Array, track: SoundTrack): void;
  ended(reason: StreamEnd): void;
}

/** Functions to connect to servers. */
interface Ways {
  connectTcp: typeof connectTcp;
  bindPair: typeof bindUdpPortPair;
}

interface RtspStream {
  /** Call this for each decoded frame: otherwise, a server could send forever without a usable one. */
  seen(): void;
  close(): void;
}

/** A server that sends nothing for this long is treated as offline (ms). */
const SILENCE = 10_000;
/** Maximum time without a decoded frame (ms). Key frames may be far apart, but not that far. */
const PATIENCE = 20_000;
/** Timeout for the reply to TEARDOWN (ms). The host then sends it again. */
const TEARDOWN_TIMEOUT_MS = 2000;
/** Number of later packets to wait for a missing one, over UDP. A longer delay of audio would be audible as a gap. */
const [VIDEO_REORDER, AUDIO_REORDER] = [16, 1];
/** Maximum number of redirects. */
const MOVES = 3;

/** Returns the target of a redirect. Keeps the login only for the same address. */
function movedTo(reply: RtspReply, { host, name, password }: StreamAddress): StreamAddress | undefined {
  const next = streamAddress(headerOf(reply, "Location") ?? "");
  return next && next.host === host && !next.name ? { ...next, name, password } : next;
}

/** Plays a stream until either side ends it. A recording starts at `from` (s). */
export function playRtsp(
  address: StreamAddress,
  ways: Ways,
  handlers: RtspHandlers,
  from = 0,
  moves = MOVES,
): RtspStream {
  const name = uuid();
  let url = address.url;
  let next: RtspStream | undefined;
  let silence: ReturnType<typeof setTimeout>;
  let patience: ReturnType<typeof setTimeout> | undefined;
  let signs: ReturnType<typeof setInterval> | undefined;
  let isOver = false;

  const close = () => {
    if (isOver) return;
    isOver = true;
    clearTimeout(silence);
    clearTimeout(patience);
    clearInterval(signs);
    tracks.close();
    // Without TEARDOWN a camera keeps the session for a minute, and may allow only one.
    const timeout = setTimeout(socket.destroy, TEARDOWN_TIMEOUT_MS);
    talk.end(url, () => {
      clearTimeout(timeout);
      socket.sendOnClose("");
      socket.destroy();
    });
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
  const awaitPicture = (reason: StreamEnd) => {
    clearTimeout(patience);
    patience = setTimeout(() => end(reason), PATIENCE);
  };

  const talk = rtspSession(address, (bytes) => socket.write(bytes));
  const tracks = rtpTransport(talk, (pair) => ways.bindPair(name, pair));
  const refuse = () => end("refused");

  const play = () =>
    talk.ask("PLAY", url, [`Range: npt=${from.toFixed(3)}-`], ({ status }) => {
      if (status !== 200) return refuse();
      tracks.greet();
      awaitPicture("unsupported");
      signs = setInterval(() => {
        talk.ask("GET_PARAMETER", url, [], () => {});
        tracks.greet();
      }, talk.pace());
    });
  const choose = (reply: RtspReply) => {
    url = headerOf(reply, "Content-Base") || url;
    const { video, sound } = streamTracks(reply.body, url);
    if (!video) return end("unsupported");
    const see = videoUnpacker(video, handlers.picture);
    const takeVideo = (packet: RtpPacket) => {
      listen();
      see(packet);
    };
    const takeSound = ({ data }: RtpPacket) => {
      listen();
      for (const unit of audioUnits(sound!, data)) handlers.sound(unit, sound!);
    };
    const orderSound = () => {
      tracks.order(sound!, { take: takeSound, gone() {}, reorder: AUDIO_REORDER }, play, play);
    };
    // If the server rejects the audio track, play only the video.
    const taker = { take: takeVideo, gone: () => end("lost"), reorder: VIDEO_REORDER };
    tracks.order(video, taker, sound ? orderSound : play, refuse);
  };
  const begin = () =>
    talk.ask("DESCRIBE", url, ["Accept: application/sdp"], (reply) => {
      if (reply.status === 200) return choose(reply);
      const moved = reply.status >= 300 && reply.status < 400 && moves > 0 ? movedTo(reply, address) : undefined;
      if (!moved) return refuse();
      close();
      next = playRtsp(moved, ways, handlers, from, moves - 1);
    });

  const read = rtspReader({
    reply(reply) {
      talk.hear(reply);
      if (!isOver) socket.sendOnClose(talk.teardown(url));
    },
    packet: (channel, packet) => isOver || tracks.packet(channel, packet),
  });
  const socket = ways.connectTcp(
    address.host,
    address.port,
    {
      connect: begin,
      data(bytes) {
        // Once the stream plays, replies don't restart the timeout, only audio and video.
        if (!signs && !isOver) listen();
        if (!read(bytes)) end("lost");
      },
      close: () => end("lost"),
    },
    name,
  );
  listen();
  return {
    seen() {
      if (!isOver) awaitPicture("lost");
      next?.seen();
    },
    close() {
      close();
      next?.close();
    },
  };
}
