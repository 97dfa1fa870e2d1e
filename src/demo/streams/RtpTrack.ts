const MAX = 1400;
/** A unit that is too long for one packet travels in parts of this type. */
const PART = 28;

/** Packs what one track carries, for a connection that all tracks share. */
export class RtpTrack {
  #number = 0;

  constructor(
    private readonly channel: number,
    private readonly format: number,
  ) {}

  #pack(time: number, isLast: boolean, ...payload: Uint8Array[]): Buffer {
    const head = Buffer.alloc(16);
    const size = payload.reduce((sum, { length }) => sum + length, 12);
    head.write("$");
    head[1] = this.channel;
    head.writeUInt16BE(size, 2);
    head[4] = 0x80;
    head[5] = this.format | (isLast ? 0x80 : 0);
    head.writeUInt16BE(this.#number, 6);
    head.writeUInt32BE(time >>> 0, 8);
    head.writeUInt32BE(this.channel + 1, 12);
    this.#number = (this.#number + 1) & 0xffff;
    return Buffer.concat([head, ...payload]);
  }

  sound(time: number, sound: Uint8Array): Buffer {
    return this.#pack(time, false, sound);
  }

  picture(time: number, units: Buffer[]): Buffer {
    const packets = units.flatMap((unit, at) => {
      const isLast = at === units.length - 1;
      if (unit.length <= MAX) return this.#pack(time, isLast, unit);
      const parts: Buffer[] = [];
      for (let from = 1; from < unit.length; from += MAX) {
        const isEnd = from + MAX >= unit.length;
        const edge = (from === 1 ? 0x80 : 0) | (isEnd ? 0x40 : 0);
        const head = Buffer.from([(unit[0] & 0xe0) | PART, edge | (unit[0] & 31)]);
        parts.push(this.#pack(time, isLast && isEnd, head, unit.subarray(from, from + MAX)));
      }
      return parts;
    });
    return Buffer.concat(packets);
  }

  /** Something got lost on its way, and the other side is to notice. */
  skip(): void {
    this.#number = (this.#number + 1) & 0xffff;
  }
}
