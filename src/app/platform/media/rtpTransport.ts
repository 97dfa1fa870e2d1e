import type { UdpPortPair, UdpPortPairHandlers } from "../bindUdpPortPair";
import { hasRtcpBye } from "./hasRtcpBye";
import { reorderPackets } from "./reorderPackets";
import { parseRtpPacket, type RtpPacket } from "./rtpPacket";
import { headerOf, type RtspReply } from "./rtspReader";
import type { RtspSession } from "./rtspSession";
import type { Track } from "./streamTracks";

interface TrackHandlers {
  onPacket(packet: RtpPacket): void;
  /** Called when the server has ended the track. */
  onEnd(): void;
  /** How many later packets to wait for a missing one. */
  reorder: number;
}

const UNAUTHORIZED = 401;

const numberIn = (reply: RtspReply, name: string): number | undefined => {
  const number = new RegExp(`${name}=(\\d+)`).exec(headerOf(reply, "Transport") ?? "")?.[1];
  return number === undefined ? undefined : Number(number);
};

const reader =
  ({ payload }: Track, { onPacket, onEnd }: Omit<TrackHandlers, "reorder">) =>
  (bytes: Uint8Array) => {
    const packet = parseRtpPacket(bytes);
    if (packet?.payload === payload) onPacket(packet);
    else if (hasRtcpBye(bytes)) onEnd();
  };

/**
 * Requests the tracks of a stream: over the RTSP connection, or over UDP if the server rejects that for the first one.
 */
export function rtpTransport({ request }: RtspSession, bind: (handlers: UdpPortPairHandlers) => UdpPortPair) {
  const channels = new Map<number, (bytes: Uint8Array) => void>();
  const pairs: UdpPortPair[] = [];
  const greetings: (() => void)[] = [];
  let usesUdp = false;

  const requestOverUdp = (
    track: Track,
    { onPacket, onEnd, reorder }: TrackHandlers,
    done: () => void,
    refused: () => void,
  ) => {
    const pair = bind({
      bound: (port) =>
        request("SETUP", track.url, [`Transport: RTP/AVP;unicast;client_port=${port}-${port + 1}`], (reply) => {
          if (reply.status !== 200) return refused();
          const from = numberIn(reply, "server_port");
          if (from) greetings.push(() => pair.greet(from));
          done();
        }),
      data: reader(track, { onPacket: reorderPackets(onPacket, reorder), onEnd }),
      failed: refused,
    });
    pairs.push(pair);
  };

  return {
    requestTrack(track: Track, handlers: TrackHandlers, done: () => void, refused: () => void) {
      if (usesUdp) return requestOverUdp(track, handlers, done, refused);
      const channel = channels.size;
      request("SETUP", track.url, [`Transport: RTP/AVP/TCP;unicast;interleaved=${channel}-${channel + 1}`], (reply) => {
        // The status should be 461, but some servers return 400.
        usesUdp = channel === 0 && reply.status !== 200 && reply.status !== UNAUTHORIZED;
        if (usesUdp) return requestOverUdp(track, handlers, done, refused);
        if (reply.status !== 200) return refused();
        const firstChannel = numberIn(reply, "interleaved") ?? channel;
        for (const each of [firstChannel, firstChannel + 1]) channels.set(each, reader(track, handlers));
        done();
      });
    },
    packet: (channel: number, bytes: Uint8Array): void => channels.get(channel)?.(bytes),
    /** For tracks over UDP: opens firewalls, and shows the server that the client still exists. */
    greet(): void {
      for (const greeting of greetings) greeting();
    },
    close(): void {
      for (const pair of pairs) pair.close();
    },
  };
}
