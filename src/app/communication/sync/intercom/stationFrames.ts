import { parseStreamAddress } from "#app/platform/media/streamAddress";

/** Commands between the phone and an indoor station, by their number in the frame. */
export const StationCommand = {
  STREAM_RECEIVED: 0x01,
  /** Ends a call that wasn't answered. */
  DECLINE: 0x02,
  ENDED: 0x03,
  ANSWER: 0x07,
  /** Ends an answered call. */
  HANG_UP: 0x08,
  MONITOR: 0x0b,
  MONITOR_ANSWERED: 0x0c,
  MONITOR_STOP: 0x0d,
  BUSY: 0x0f,
  UNLOCK: 0x14,
  UNLOCK_RESULT: 0x15,
  ANSWER_CONFIRMED: 0x19,
  END_ACKNOWLEDGED: 0x1a,
  STOP: 0x1b,
  KEEP_ALIVE: 0x12c,
  KEEP_ALIVE_ANSWER: 0x12d,
} as const;

export type StationFrame =
  | { kind: "control"; command: number; rest: Uint8Array }
  | { kind: "stream"; address: string }
  /** Sent instead of an address when the video has ended. */
  | { kind: "streamEnd" }
  | { kind: "sound"; sound: Uint8Array }
  | { kind: "video" };

const MAGIC = [0x1f, 0x60, 0x0e, 0x78];
/** Start of `monitorAcknowledgement`. All other frames start with `MAGIC`. */
const ACKNOWLEDGEMENT_MAGIC = [0xba, 0x71, 0x64, 0x00];
const FIXED = [0x00, 0x00, 0x0c, 0x05];
const SENDER = [0x81, 0x01, 0xde, 0x72, 2, 0, 0, 0, 4, 1, 3, 0x41, 0, 0, 0, 0, 0, 0, 0, 0];
/** Stations expect an address of the home's network here. Any such address works. */
const ACKNOWLEDGEMENT_SENDER = [192, 168, 1, 1, 8, 0, 0, 0, 9, 8, 8, 0, 0, 0, 0, 0, 0, 0, 0, 0];

const [SOUND, CONTROL, TEXT] = [2, 3, 4];
/** Offsets of the parts of a frame. */
const [TYPE_AT, SOUND_AT, COMMAND_AT, REST_AT] = [8, 20, 36, 40];
/** Number of bytes at the start that the length field doesn't include. */
const UNCOUNTED_BYTES = 8;

const uint32Bytes = (value: number): number[] => [0, 8, 16, 24].map((shift) => (value >>> shift) & 0xff);

function build(type: number, body: ArrayLike<number>, magic = MAGIC): Uint8Array {
  const head = [...magic, ...FIXED, ...uint32Bytes(type)];
  const length = head.length + 4 + body.length;
  const frame = new Uint8Array(length);
  frame.set([...head, ...uint32Bytes(length - UNCOUNTED_BYTES)]);
  frame.set(body, head.length + 4);
  return frame;
}

export const controlFrame = (command: number, rest: number[] = []): Uint8Array =>
  build(CONTROL, [...SENDER, ...uint32Bytes(command), ...rest]);

export const monitorAcknowledgement = (): Uint8Array =>
  build(CONTROL, [...ACKNOWLEDGEMENT_SENDER, ...uint32Bytes(StationCommand.MONITOR_ANSWERED)], ACKNOWLEDGEMENT_MAGIC);

export function soundFrame(sound: Uint8Array): Uint8Array {
  const body = new Uint8Array(4 + sound.length);
  body.set(sound, 4);
  return build(SOUND, body);
}

/** Types of outdoor stations. */
export const StationKind = { DOOR: 1, WALL: 2 } as const;

/** Requests the video of an outdoor station. */
export const monitorFrame = (station: number, kind: number): Uint8Array =>
  controlFrame(StationCommand.MONITOR, [...new Array(16).fill(0), ...uint32Bytes(station), ...uint32Bytes(kind)]);

/** Returns the bytes of a character, the highest one first. Most characters have one byte. */
function charBytes(char: string): number[] {
  const code = char.charCodeAt(0);
  return code > 0xff ? [code >> 8, code & 0xff] : [code];
}

/** The frame lists the house's indoor stations, so that a neighbor's doesn't reply. The last key is a placeholder. */
export function keepAliveFrame(units: string[]): Uint8Array {
  const count = units.length + 1;
  const keys = [...units, "00000000"].join("").split("").flatMap(charBytes);
  return controlFrame(StationCommand.KEEP_ALIVE, [count & 0xff, count >> 8, ...keys]);
}

function readText(bytes: Uint8Array): StationFrame | undefined {
  const [text = ""] = new TextDecoder().decode(bytes).split("\0");
  if (parseStreamAddress(text)) return { kind: "stream", address: text };
  const isEnd = bytes.length >= 4 && uint32Bytes(StationCommand.DECLINE).every((byte, index) => bytes[index] === byte);
  return isEnd ? { kind: "streamEnd" } : undefined;
}

/** Parses a frame, `undefined` if it is truncated or invalid. Ignores its start, which differs between stations. */
export function readFrame(bytes: Uint8Array): StationFrame | undefined {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  if (bytes.length <= SOUND_AT) return undefined;
  const type = view.getUint32(TYPE_AT, true);
  if (type === SOUND) return { kind: "sound", sound: bytes.subarray(SOUND_AT) };
  if (type === TEXT) return readText(bytes.subarray(COMMAND_AT));
  if (type !== CONTROL) return { kind: "video" };
  if (bytes.length < REST_AT) return undefined;
  const [command, rest] = [view.getUint32(COMMAND_AT, true), bytes.subarray(REST_AT)];
  return command === StationCommand.UNLOCK_RESULT && rest.length === 0 ? undefined : { kind: "control", command, rest };
}
