import { createSocket, type Socket } from "node:dgram";
import { once } from "node:events";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { bellSound } from "../streams/bell";
import { IndoorStation } from "./IndoorStation";
import { commandFrame, STATION_COMMANDS, soundFrame } from "./stationCommands";

/** A phone in the home network, and what it has received: commands as numbers, addresses as strings. */
interface Phone {
  socket: Socket;
  received: unknown[];
  sendFrame(frame: Uint8Array): void;
}

let indoorStation: IndoorStation;
let phones: Phone[];

/** Returns the search frame of a phone. `stations` is the number of indoor stations in its home. */
function searchFrame(stations: number): Buffer {
  const length = (42 + 8 * stations).toString(16);
  const sender = `8101de720200000004010341${"0".repeat(16)}`;
  const keys = "30".repeat(8 * stations + 8);
  return Buffer.from(`1f600e7800000c0503000000${length}000000${sender}2c0100000${stations + 1}00${keys}`, "hex");
}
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
  const received: unknown[] = [];
  socket.on("message", (data) => received.push(read(data)));
  socket.send(searchFrame(1), indoorStation.ports.intercom, "127.0.0.1");
  await vi.waitFor(() => expect(received).toEqual([STATION_COMMANDS.FOUND]));
  received.length = 0;
  return {
    socket,
    received,
    sendFrame: (frame) => socket.send(frame, indoorStation.ports.intercomCommands, "127.0.0.1"),
  };
}

beforeEach(async () => {
  indoorStation = new IndoorStation({ intercom: 0, intercomCommands: 0 }, 8707);
  await indoorStation.start();
  phones = [await newPhone(), await newPhone()];
});
afterEach(() => {
  indoorStation.close();
  for (const { socket } of phones) socket.close();
});

test("a ring reaches all phones; only the phone that answers can talk and open the door, and the others are notified", async () => {
  const [answering, other] = phones;
  indoorStation.ring(1);
  for (const { received } of phones) await vi.waitFor(() => expect(received).toEqual(["rtsp://127.0.0.1:8707/gate"]));
  answering.sendFrame(commandFrame(STATION_COMMANDS.ANSWER));
  await vi.waitFor(() => expect(other.received.at(-1)).toBe(STATION_COMMANDS.ANSWERED));
  await vi.waitFor(() => expect(answering.received).toContain("sound"));
  expect(answering.received[1]).toBe(STATION_COMMANDS.ANSWERED);

  other.sendFrame(soundFrame(bellSound.subarray(4000, 4160)));
  answering.sendFrame(soundFrame(Buffer.alloc(160, 0xd5)));
  await vi.waitFor(() => expect(indoorStation.state.heard).toEqual({ bytes: 160, isSilent: true }));
  answering.sendFrame(soundFrame(bellSound.subarray(4000, 4160)));
  await vi.waitFor(() => expect(indoorStation.state.heard).toEqual({ bytes: 320, isSilent: false }));

  other.sendFrame(commandFrame(STATION_COMMANDS.OPEN));
  await vi.waitFor(() => expect(other.received.at(-1)).toEqual([STATION_COMMANDS.OPENED, 0]));
  answering.sendFrame(commandFrame(STATION_COMMANDS.OPEN));
  await vi.waitFor(() => expect(answering.received).toContainEqual([STATION_COMMANDS.OPENED, 1]));
  expect(indoorStation.state).toMatchObject({ doing: "talking", isOpen: true, opened: 1 });

  answering.sendFrame(commandFrame(STATION_COMMANDS.HANG_UP));
  await vi.waitFor(() => expect(answering.received.at(-1)).toBe(STATION_COMMANDS.ENDED));
  expect(indoorStation.state.doing).toBe("idle");
});

test("one phone at a time can watch a door station, until the phone, the indoor station or a new ring ends it", async () => {
  const [answering, other] = phones;
  answering.sendFrame(watchFrame(2));
  await vi.waitFor(() =>
    expect(answering.received).toEqual([STATION_COMMANDS.WATCHING, "rtsp://127.0.0.1:8707/garden"]),
  );
  other.sendFrame(watchFrame(1));
  await vi.waitFor(() => expect(other.received).toEqual([STATION_COMMANDS.BUSY]));
  indoorStation.end();
  await vi.waitFor(() => expect(answering.received.at(-1)).toBe(STATION_COMMANDS.STOP_WATCHING));
  answering.sendFrame(watchFrame(9));
  answering.sendFrame(watchFrame(4));
  await vi.waitFor(() => expect(answering.received.at(-1)).toBe("rtsp://127.0.0.1:8707/gardenNight"));
  expect([answering.received.includes(STATION_COMMANDS.BUSY), other.received]).toEqual([
    false,
    [STATION_COMMANDS.BUSY],
  ]);

  answering.sendFrame(watchFrame(2));
  await vi.waitFor(() => expect(indoorStation.state.station).toBe(2));
  indoorStation.ring(1);
  await vi.waitFor(() =>
    expect(answering.received.slice(-2)).toEqual([STATION_COMMANDS.STOP, "rtsp://127.0.0.1:8707/gate"]),
  );
});

test("a phone whose home has no indoor station isn't called", async () => {
  const socket = createSocket("udp4");
  socket.send(searchFrame(0), indoorStation.ports.intercom, "127.0.0.1");
  await once(socket, "listening");
  phones.push(await newPhone());
  expect(indoorStation.state.phones).toBe(3);
  socket.close();
});

test("a ring ends on all phones when one of them declines it", async () => {
  indoorStation.ring(1);
  phones[0].sendFrame(commandFrame(STATION_COMMANDS.DECLINE));
  for (const { received } of phones) await vi.waitFor(() => expect(received.at(-1)).toBe(STATION_COMMANDS.DECLINE));
  expect(indoorStation.state.doing).toBe("idle");
});
