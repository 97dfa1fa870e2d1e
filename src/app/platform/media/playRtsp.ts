import { uuid } from "#app/base/uuid";
import type { bindUdpPortPair } from "../bindUdpPortPair";
import type { connectTcp } from "../tcp";
import { audioUnits } from "./audioUnits";
import type { StreamEnd } from "./openStream";
import type { RtpPacket } from "./rtpPacket";
import { rtpTransport } from "./rtpTransport";
import { headerOf, type RtspReply, rtspReader } from "./rtspReader";
import { rtspSession } from "./rtspSession";
import { parseStreamAddress, type StreamAddress } from "./streamAddress";
import { parseStreamTracks, type SoundTrack } from "./streamTracks";
import { type EncodedFrame, videoUnpacker } from "./videoUnpacker";

interface RtspHandlers {
  picture(picture: EncodedFrame): void;
  sound(sound: Uint8Array, track: SoundTrack): void;
  ended(reason: StreamEnd): void;
}

/** Functions to connect to servers. */
interface Transports {
  connectTcp: typeof connectTcp;
  bindPair: typeof bindUdpPortPair;
}

interface RtspStream {
  /** Call this for each decoded frame: otherwise, a server could send forever without a usable one. */
  seen(): void;
  close(): void;
}

/** A server that sends nothing for this long is treated as offline (ms). */
const SILENCE_TIMEOUT_MS = 10_000;
/** Maximum time without a decoded frame (ms). Key frames may be far apart, but not that far. */
const FRAME_TIMEOUT_MS = 20_000;
/** Timeout for the reply to TEARDOWN (ms). The host then sends it again. */
const TEARDOWN_TIMEOUT_MS = 2000;
/** Number of later packets to wait for a missing one, over UDP. A longer delay of audio would be audible as a gap. */
const [VIDEO_REORDER, AUDIO_REORDER] = [16, 1];
/** Maximum number of redirects. */
const MAX_REDIRECTS = 3;

/** Returns the target of a redirect. Keeps the login only for the same address. */
function redirectTarget(reply: RtspReply, { host, name, password }: StreamAddress): StreamAddress | undefined {
  const next = parseStreamAddress(headerOf(reply, "Location") ?? "");
  return next && next.host === host && !next.name ? { ...next, name, password } : next;
}

/** Plays a stream until either side ends it. A recording starts at `from` (s). */
export function playRtsp(
  address: StreamAddress,
  transports: Transports,
  handlers: RtspHandlers,
  from = 0,
  redirects = MAX_REDIRECTS,
): RtspStream {
  const name = uuid();
  let url = address.url;
  let next: RtspStream | undefined;
  let silenceTimer: ReturnType<typeof setTimeout>;
  let frameTimer: ReturnType<typeof setTimeout> | undefined;
  let keepAliveTimer: ReturnType<typeof setInterval> | undefined;
  let isClosed = false;

  const close = () => {
    if (isClosed) return;
    isClosed = true;
    clearTimeout(silenceTimer);
    clearTimeout(frameTimer);
    clearInterval(keepAliveTimer);
    tracks.close();
    // Without TEARDOWN a camera keeps the session for a minute, and may allow only one.
    const timeout = setTimeout(socket.destroy, TEARDOWN_TIMEOUT_MS);
    session.end(url, () => {
      clearTimeout(timeout);
      socket.sendOnClose("");
      socket.destroy();
    });
  };
  const end = (reason: StreamEnd) => {
    if (isClosed) return;
    close();
    handlers.ended(reason);
  };
  const restartSilenceTimer = () => {
    clearTimeout(silenceTimer);
    silenceTimer = setTimeout(() => end("lost"), SILENCE_TIMEOUT_MS);
  };
  const restartFrameTimer = (reason: StreamEnd) => {
    clearTimeout(frameTimer);
    frameTimer = setTimeout(() => end(reason), FRAME_TIMEOUT_MS);
  };

  const session = rtspSession(address, (bytes) => socket.write(bytes));
  const tracks = rtpTransport(session, (pair) => transports.bindPair(name, pair));
  const fail = () => end("refused");

  const play = () =>
    session.request("PLAY", url, [`Range: npt=${from.toFixed(3)}-`], ({ status }) => {
      if (status !== 200) return fail();
      tracks.greet();
      restartFrameTimer("unsupported");
      keepAliveTimer = setInterval(() => {
        session.request("GET_PARAMETER", url, [], () => {});
        tracks.greet();
      }, session.keepAliveInterval());
    });
  const requestTracks = (reply: RtspReply) => {
    url = headerOf(reply, "Content-Base") || url;
    const { video, sound } = parseStreamTracks(reply.body, url);
    if (!video) return end("unsupported");
    const unpack = videoUnpacker(video, handlers.picture);
    const takeVideo = (packet: RtpPacket) => {
      restartSilenceTimer();
      unpack(packet);
    };
    const takeSound = ({ data }: RtpPacket) => {
      restartSilenceTimer();
      for (const unit of audioUnits(sound!, data)) handlers.sound(unit, sound!);
    };
    const requestAudio = () => {
      // If the server rejects the audio track, play only the video.
      tracks.requestTrack(sound!, { onPacket: takeSound, onEnd() {}, reorder: AUDIO_REORDER }, play, play);
    };
    const videoHandlers = { onPacket: takeVideo, onEnd: () => end("lost"), reorder: VIDEO_REORDER };
    tracks.requestTrack(video, videoHandlers, sound ? requestAudio : play, fail);
  };
  const begin = () =>
    session.request("DESCRIBE", url, ["Accept: application/sdp"], (reply) => {
      if (reply.status === 200) return requestTracks(reply);
      const target =
        reply.status >= 300 && reply.status < 400 && redirects > 0 ? redirectTarget(reply, address) : undefined;
      if (!target) return fail();
      close();
      next = playRtsp(target, transports, handlers, from, redirects - 1);
    });

  const read = rtspReader({
    reply(reply) {
      session.handleReply(reply);
      if (!isClosed) socket.sendOnClose(session.teardown(url));
    },
    packet: (channel, packet) => isClosed || tracks.packet(channel, packet),
  });
  const socket = transports.connectTcp(
    address.host,
    address.port,
    {
      connect: begin,
      data(bytes) {
        // Once the stream plays, replies don't restart the timeout, only audio and video.
        if (!keepAliveTimer && !isClosed) restartSilenceTimer();
        if (!read(bytes)) end("lost");
      },
      close: () => end("lost"),
    },
    name,
  );
  restartSilenceTimer();
  return {
    seen() {
      if (!isClosed) restartFrameTimer("lost");
      next?.seen();
    },
    close() {
      close();
      next?.close();
    },
  };
}
