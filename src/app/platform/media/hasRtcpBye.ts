const [FIRST, BYE, LAST] = [200, 203, 207];

/** Returns whether the server ends the stream: whether one of these joined RTCP packets is a BYE packet. */
export function hasRtcpBye(bytes: Uint8Array): boolean {
  for (let at = 0; at + 4 <= bytes.length; at += 4 + 4 * ((bytes[at + 2] << 8) | bytes[at + 3])) {
    const type = bytes[at + 1];
    if (type < FIRST || type > LAST) return false;
    if (type === BYE) return true;
  }
  return false;
}
