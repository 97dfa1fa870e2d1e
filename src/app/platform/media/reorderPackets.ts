import type { RtpPacket } from "./rtpPacket";

/** Packets up to this far behind are late and dropped. Farther behind, the sender has restarted its numbering. */
const MAX_BEHIND = 100;

/**
 * Passes packets on in the order in which they were sent, because datagrams may arrive in another one. A missing packet
 * is skipped when more than `reorder` later ones have arrived.
 */
export function reorderPackets(passOn: (packet: RtpPacket) => void, reorder: number): (packet: RtpPacket) => void {
  const early = new Map<number, RtpPacket>();
  let next: number | undefined;
  const distance = (number: number) => (number - next!) & 0xffff;

  return (packet) => {
    next ??= packet.number;
    if (distance(packet.number) > 0xffff - MAX_BEHIND) return;
    early.set(packet.number, packet);
    if (early.size > reorder) [next] = [...early.keys()].sort((one, other) => distance(one) - distance(other));
    for (let ready = early.get(next); ready; ready = early.get(next)) {
      early.delete(next);
      next = (next + 1) & 0xffff;
      passOn(ready);
    }
  };
}
