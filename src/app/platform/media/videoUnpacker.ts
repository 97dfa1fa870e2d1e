import { bytesToHex } from "@noble/hashes/utils.js";
import type { RtpPacket } from "./rtpPacket";
import type { VideoCode, VideoTrack } from "./streamTracks";

export interface EncodedFrame {
  /** Name of the codec, for `VideoDecoder`. */
  codec: string;
  /** A key frame, which can be decoded without earlier frames. */
  isKey: boolean;
  /** Time since the first frame (µs). */
  time: number;
  /** NAL units, each after a start code. Key frames start with the parameter sets. */
  data: Uint8Array;
}

interface UnitFormat {
  /** Length of a unit's header (bytes). */
  head: number;
  typeOf(head: number): number;
  /** Types of packets that contain several units (`joined`), or a part of one (`part`). */
  joined: number;
  part: number;
  /** Mask for the type of the whole unit, in the additional header of a part. */
  typeBits: number;
  /** Returns the first header byte of a split unit, from the first byte of its part and its type. */
  headOf(first: number, type: number): number;
  isSet(type: number): boolean;
  isPicture(type: number): boolean;
  isKey(type: number): boolean;
  /** Type of the parameter set from which the codec's name is derived. */
  main: number;
  codecOf(set: Uint8Array): string;
}

/** Removes each 3 after two zeros, which units contain so that the zeros don't look like a start code. */
const unescaped = (unit: Uint8Array) =>
  unit.filter((byte, at) => !(byte === 3 && at > 1 && !unit[at - 1] && !unit[at - 2]));

function h265Codec(set: Uint8Array): string {
  const bytes = unescaped(set.subarray(0, 32));
  const profile = bytes[3];
  const flags = Array.from(bytes.subarray(4, 8), (byte) => byte.toString(2).padStart(8, "0")).join("");
  const compatible = Number.parseInt([...flags].reverse().join(""), 2).toString(16);
  const limits = Array.from(bytes.subarray(8, 14), (byte) => `.${byte.toString(16)}`).join("");
  const name = `${["", "A", "B", "C"][profile >> 6]}${profile & 31}.${compatible}.${profile & 32 ? "H" : "L"}${bytes[14]}`;
  return `hev1.${name}${limits.replace(/(\.0)+$/, "")}`;
}

const FORMATS: Record<VideoCode, UnitFormat> = {
  h264: {
    head: 1,
    typeOf: (head) => head & 31,
    joined: 24,
    part: 28,
    typeBits: 31,
    headOf: (first, type) => (first & 0xe0) | type,
    isSet: (type) => type === 7 || type === 8,
    isPicture: (type) => type >= 1 && type <= 5,
    isKey: (type) => type === 5,
    main: 7,
    codecOf: (set) => `avc1.${bytesToHex(set.subarray(1, 4))}`,
  },
  h265: {
    head: 2,
    typeOf: (head) => (head >> 1) & 63,
    joined: 48,
    part: 49,
    typeBits: 63,
    headOf: (first, type) => (first & 0x81) | (type << 1),
    isSet: (type) => type >= 32 && type <= 34,
    isPicture: (type) => type < 32,
    isKey: (type) => type >= 16 && type <= 23,
    main: 33,
    codecOf: h265Codec,
  },
};

/** Maximum size of a frame and of a parameter set (bytes), and maximum number of parameter sets. */
const [MAX_FRAME_SIZE, MAX_SET_SIZE, MAX_SETS] = [4 * 1024 * 1024, 8 * 1024, 32];
const START_CODE = Uint8Array.of(0, 0, 0, 1);

function concat(parts: Uint8Array[]): Uint8Array {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}

/** Extracts units from packets. A packet contains one unit, several, or a part of one. */
function unitReader(format: UnitFormat, take: (unit: Uint8Array) => void) {
  let parts: Uint8Array[] = [];
  const takeJoined = (data: Uint8Array) => {
    for (let at = format.head; at + 2 < data.length; ) {
      const end = at + 2 + ((data[at] << 8) | data[at + 1]);
      if (end > data.length) return;
      take(data.subarray(at + 2, end));
      at = end;
    }
  };
  const takePart = (data: Uint8Array) => {
    const partHeader = data[format.head];
    if (partHeader & 0x80) {
      parts = [Uint8Array.of(format.headOf(data[0], partHeader & format.typeBits), ...data.subarray(1, format.head))];
    } else if (parts.length === 0) return;
    parts.push(data.subarray(format.head + 1));
    if (!(partHeader & 0x40)) return;
    take(concat(parts));
    parts = [];
  };
  return {
    read(data: Uint8Array): void {
      const type = format.typeOf(data[0]);
      if (type === format.joined) takeJoined(data);
      else if (type === format.part) takePart(data);
      else take(data);
    },
    /** Drops an incomplete unit after a lost packet. */
    forget(): void {
      parts = [];
    },
  };
}

/** Assembles frames from their packets. After a lost packet, it continues with the next key frame. */
export function videoUnpacker(
  { code, sets }: VideoTrack,
  show: (picture: EncodedFrame) => void,
): (packet: RtpPacket) => void {
  const format = FORMATS[code];
  const isMain = (set: Uint8Array) => format.typeOf(set[0]) === format.main;
  let currentSets: Uint8Array[] = [];
  /** Parameter sets that have arrived since the last frame. */
  let newSets: Uint8Array[] = [];
  let units: Uint8Array[] = [];
  let size = 0;
  let isKey = false;
  let awaitsKey = true;
  let last: RtpPacket | undefined;
  let time = 0;

  const take = (unit: Uint8Array) => {
    if (unit.length <= format.head) return;
    const type = format.typeOf(unit[0]);
    if (format.isSet(type)) {
      if (unit.length <= MAX_SET_SIZE) newSets = [...newSets, unit.slice()].slice(-MAX_SETS);
    } else if (format.isPicture(type)) {
      units.push(unit);
      isKey ||= format.isKey(type);
    }
  };
  const reader = unitReader(format, take);
  const clear = () => {
    reader.forget();
    [units, size, isKey] = [[], 0, false];
  };
  const finish = () => {
    if (units.length > 0) {
      const sets = newSets.some(isMain) ? newSets : [...currentSets, ...newSets];
      const main = sets.findLast(isMain);
      if (main && (isKey || !awaitsKey)) {
        awaitsKey = false;
        const all = [...(isKey ? sets : newSets), ...units];
        show({ codec: format.codecOf(main), isKey, time, data: concat(all.flatMap((unit) => [START_CODE, unit])) });
      }
      if (newSets.some(isMain)) currentSets = newSets;
      newSets = [];
    }
    clear();
  };
  const skipToKeyFrame = () => {
    clear();
    awaitsKey = true;
  };

  for (const set of sets) take(set);
  return (packet) => {
    if (last && packet.number !== ((last.number + 1) & 0xffff)) skipToKeyFrame();
    else if (last && packet.time !== last.time) finish();
    // The 90 kHz clock starts at any value, and wraps around.
    if (last) time += (((packet.time - last.time) | 0) * 100) / 9;
    last = packet;
    size += packet.data.length;
    if (size > MAX_FRAME_SIZE) return skipToKeyFrame();
    reader.read(packet.data);
    if (packet.isLast) finish();
  };
}
