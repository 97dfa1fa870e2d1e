import type { RtpPacket } from "./rtpPacket";

/** So many packets may overtake one before it is taken for lost. */
const AHEAD = 16;
/** One from so far back is late. From farther it is a new count. */
const BEHIND = 100;

/** Hands on packets in the order in which they were sent, as datagrams may not come. */
export function inOrder(take: (packet: RtpPacket) => void): (packet: RtpPacket) => void {
  const early = new Map<number, RtpPacket>();
  let next: number | undefined;
  const distance = (number: number) => (number - next!) & 0xffff;

  return (packet) => {
    next ??= packet.number;
    if (distance(packet.number) > 0xffff - BEHIND) return;
    early.set(packet.number, packet);
    if (early.size > AHEAD) [next] = [...early.keys()].sort((one, other) => distance(one) - distance(other));
    for (let ready = early.get(next); ready; ready = early.get(next)) {
      early.delete(next);
      next = (next + 1) & 0xffff;
      take(ready);
    }
  };
}
