/** Commands between phones and an indoor station. */
export const STATION_COMMANDS = {
  DECLINE: 0x02,
  ENDED: 0x03,
  ANSWER: 0x07,
  HANG_UP: 0x08,
  WATCH: 0x0b,
  WATCHING: 0x0c,
  STOP_WATCHING: 0x0d,
  BUSY: 0x0f,
  OPEN: 0x14,
  OPENED: 0x15,
  ANSWERED: 0x19,
  END_HEARD: 0x1a,
  STOP: 0x1b,
  SEARCH: 0x12c,
  FOUND: 0x12d,
};

const [SOUND, CONTROL, TEXT] = [2, 3, 4];
const HEADER = Buffer.from("1f600e7800000c05", "hex");
/** Number of bytes between a frame's header and its content. Only phones fill them in. */
const SENDER_LENGTH = 20;

function frame(type: number, body: Buffer): Buffer {
  const numbers = Buffer.alloc(8);
  numbers.writeUInt32LE(type);
  numbers.writeUInt32LE(8 + body.length, 4);
  return Buffer.concat([HEADER, numbers, body]);
}

export function commandFrame(order: number, more: string | Uint8Array = ""): Buffer {
  const body = Buffer.alloc(SENDER_LENGTH + 4);
  body.writeUInt32LE(order, SENDER_LENGTH);
  return frame(CONTROL, Buffer.concat([body, Buffer.from(more)]));
}

/** Indoor stations send their whole buffer, including the rest of its previous content. */
export const addressFrame = (address: string): Buffer =>
  frame(TEXT, Buffer.concat([Buffer.alloc(SENDER_LENGTH), Buffer.from(`${address}\0\0ld`)]));

export const soundFrame = (sound: Uint8Array): Buffer => frame(SOUND, Buffer.concat([Buffer.alloc(4), sound]));

/** Returns the content of a phone's frame, or `undefined` if the frame is invalid. */
export function readFrame(data: Buffer): { order: number; more: Buffer } | { sound: Buffer } | undefined {
  if (data.length < 20 || data.readUInt32LE(12) !== data.length - 8) return undefined;
  const type = data.readUInt32LE(8);
  if (type === SOUND) return { sound: data.subarray(20) };
  if (type !== CONTROL || data.length < 40) return undefined;
  return { order: data.readUInt32LE(36), more: data.subarray(40) };
}
