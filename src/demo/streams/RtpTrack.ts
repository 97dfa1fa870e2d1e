const MAX_PAYLOAD = 1400;
/** Type of the packets that contain a part of a long unit. */
const PART = 28;

/** Sends a packet. Reports about a track are sent separately. */
export type SendPacket = (packet: Buffer, isReport?: boolean) => void;

/** Creates the RTP packets of one track. */
export class RtpTrack {
  #number = 0;

  constructor(
    private readonly send: SendPacket,
    private readonly format: number,
  ) {}

  #pack(time: number, isLast: boolean, ...payload: Uint8Array[]): void {
    const head = Buffer.alloc(12);
    head[0] = 0x80;
    head[1] = this.format | (isLast ? 0x80 : 0);
    head.writeUInt16BE(this.#number, 2);
    head.writeUInt32BE(time >>> 0, 4);
    head.writeUInt32BE(this.format, 8);
    this.#number = (this.#number + 1) & 0xffff;
    this.send(Buffer.concat([head, ...payload]));
  }

  sound(time: number, sound: Uint8Array): void {
    this.#pack(time, false, sound);
  }

  picture(time: number, units: Buffer[]): void {
    for (const [index, unit] of units.entries()) {
      const isLast = index === units.length - 1;
      if (unit.length <= MAX_PAYLOAD) {
        this.#pack(time, isLast, unit);
        continue;
      }
      for (let from = 1; from < unit.length; from += MAX_PAYLOAD) {
        const isEnd = from + MAX_PAYLOAD >= unit.length;
        const edge = (from === 1 ? 0x80 : 0) | (isEnd ? 0x40 : 0);
        const head = Buffer.from([(unit[0] & 0xe0) | PART, edge | (unit[0] & 31)]);
        this.#pack(time, isLast && isEnd, head, unit.subarray(from, from + MAX_PAYLOAD));
      }
    }
  }

  /** Leaves out a sequence number, so that the receiver notices a lost frame. */
  skip(): void {
    this.#number = (this.#number + 1) & 0xffff;
  }

  /** Sends an RTCP BYE packet, which ends the track. */
  end(): void {
    this.send(Buffer.of(0x80, 201, 0, 1, 0, 0, 0, this.format, 0x81, 203, 0, 1, 0, 0, 0, this.format), true);
  }
}
