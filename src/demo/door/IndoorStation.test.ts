import { createSocket, type Socket } from "node:dgram";
import { once } from "node:events";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { bell } from "../streams/bell";
import { IndoorStation } from "./IndoorStation";
import { commandFrame, STATION_COMMANDS, soundFrame } from "./stationCommands";

/** A phone in the home network, and what it has received: commands as numbers, addresses as strings. */
interface Phone {
  socket: Socket;
  told: unknown[];
  say(frame: Uint8Array): void;
}

let unit: IndoorStation;
let phones: Phone[];

const SEARCH = Buffer.from(
  `1f600e7800000c05030000002a0000008101de720200000004010341${"0".repeat(16)}2c0100000100${"30".repeat(8)}`,
  "hex",
);
const watchFrame = (station: number) =>
  commandFrame(STATION_COMMANDS.WATCH, Buffer.alloc(24).fill(station, 16, 17).fill(1, 20, 21));

function read(data: Buffer): unknown {
  expect(data.readUInt32LE(12)).toBe(data.length - 8);
  const type = data.readUInt32LE(8);
  if (type === 2) return "sound";
  if (type === 4) return data.toString("latin1", 36, data.indexOf(0, 36));
  const order = data.readUInt32LE(36);
  return order === STATION_COMMANDS.OPENED ? [order, data[40]] : order;
}

async function newPhone(): Promise<Phone> {
  const socket = createSocket("udp4").bind(0, "127.0.0.1");
  await once(socket, "listening");
  const told: unknown[] = [];
  socket.on("message", (data) => told.push(read(data)));
  socket.send(SEARCH, unit.ports.intercom, "127.0.0.1");
  await vi.waitFor(() => expect(told).toEqual([STATION_COMMANDS.FOUND]));
  told.length = 0;
  return { socket, told, say: (frame) => socket.send(frame, unit.ports.intercomCommands, "127.0.0.1") };
}

beforeEach(async () => {
  unit = new IndoorStation({ intercom: 0, intercomCommands: 0 }, 8707);
  await unit.start();
  phones = [await newPhone(), await newPhone()];
});
afterEach(() => {
  unit.close();
  for (const { socket } of phones) socket.close();
});

test("a ring reaches all phones; only the phone that answers can talk and open the door, and the others are notified", async () => {
  const [own, other] = phones;
  unit.ring(1);
  for (const { told } of phones) await vi.waitFor(() => expect(told).toEqual(["rtsp://127.0.0.1:8707/gate"]));
  own.say(commandFrame(STATION_COMMANDS.ANSWER));
  await vi.waitFor(() => expect(other.told.at(-1)).toBe(STATION_COMMANDS.ANSWERED));
  await vi.waitFor(() => expect(own.told).toContain("sound"));
  expect(own.told[1]).toBe(STATION_COMMANDS.ANSWERED);

  other.say(soundFrame(bell.subarray(4000, 4160)));
  own.say(soundFrame(Buffer.alloc(160, 0xd5)));
  await vi.waitFor(() => expect(unit.state.heard).toEqual({ bytes: 160, isSilent: true }));
  own.say(soundFrame(bell.subarray(4000, 4160)));
  await vi.waitFor(() => expect(unit.state.heard).toEqual({ bytes: 320, isSilent: false }));

  other.say(commandFrame(STATION_COMMANDS.OPEN));
  await vi.waitFor(() => expect(other.told.at(-1)).toEqual([STATION_COMMANDS.OPENED, 0]));
  own.say(commandFrame(STATION_COMMANDS.OPEN));
  await vi.waitFor(() => expect(own.told).toContainEqual([STATION_COMMANDS.OPENED, 1]));
  expect(unit.state).toMatchObject({ doing: "talking", isOpen: true, opened: 1 });

  own.say(commandFrame(STATION_COMMANDS.HANG_UP));
  await vi.waitFor(() => expect(own.told.at(-1)).toBe(STATION_COMMANDS.ENDED));
  expect(unit.state.doing).toBe("idle");
});

test("one phone at a time can watch a door station, until the phone, the indoor station or a new ring ends it", async () => {
  const [own, other] = phones;
  own.say(watchFrame(2));
  await vi.waitFor(() => expect(own.told).toEqual([STATION_COMMANDS.WATCHING, "rtsp://127.0.0.1:8707/garden"]));
  other.say(watchFrame(1));
  await vi.waitFor(() => expect(other.told).toEqual([STATION_COMMANDS.BUSY]));
  unit.end();
  await vi.waitFor(() => expect(own.told.at(-1)).toBe(STATION_COMMANDS.STOP_WATCHING));
  own.say(watchFrame(9));
  own.say(watchFrame(4));
  await vi.waitFor(() => expect(own.told.at(-1)).toBe("rtsp://127.0.0.1:8707/gardenNight"));
  expect([own.told.includes(STATION_COMMANDS.BUSY), other.told]).toEqual([false, [STATION_COMMANDS.BUSY]]);

  own.say(watchFrame(2));
  await vi.waitFor(() => expect(unit.state.station).toBe(2));
  unit.ring(1);
  await vi.waitFor(() => expect(own.told.slice(-2)).toEqual([STATION_COMMANDS.STOP, "rtsp://127.0.0.1:8707/gate"]));
});

test("a ring ends on all phones when one of them declines it", async () => {
  unit.ring(1);
  phones[0].say(commandFrame(STATION_COMMANDS.DECLINE));
  for (const { told } of phones) await vi.waitFor(() => expect(told.at(-1)).toBe(STATION_COMMANDS.DECLINE));
  expect(unit.state.doing).toBe("idle");
});
