import fc from "fast-check";
import { expect, test } from "vitest";
import {
  controlFrame,
  keepAliveFrame,
  monitorAcknowledgement,
  monitorFrame,
  readFrame,
  StationCommand,
  soundFrame,
} from "./stationFrames";

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString("hex");
const HEAD = "1f600e7800000c05";
const SENDER = "8101de720200000004010341".padEnd(40, "0");

test.each<[what: string, frame: Uint8Array, size: number, bytes: string]>([
  ["a command", controlFrame(StationCommand.UNLOCK), 40, `${HEAD}0300000020000000${SENDER}14000000`],
  [
    ...(["an acknowledgement", monitorAcknowledgement(), 40] as const),
    `ba71640000000c050300000020000000c0a8010108000000090808000000000000000000${"0c000000"}`,
  ],
  ["sound", soundFrame(Uint8Array.of(0xd5, 1)), 22, `${HEAD}020000000e00000000000000d501`],
  [
    ...(["a call to any unit", keepAliveFrame([]), 50] as const),
    `${HEAD}030000002a000000${SENDER}2c0100000100${"30".repeat(8)}`,
  ],
  [
    ...(["a call to two units", keepAliveFrame(["12345678", "abcdefgh"]), 66] as const),
    `${HEAD}030000003a000000${SENDER}2c010000030031323334353637386162636465666768${"30".repeat(8)}`,
  ],
  [
    ...(["a door's picture", monitorFrame(4, 1), 64] as const),
    `${HEAD}0300000038000000${SENDER}0b000000${"0".repeat(32)}0400000001000000`,
  ],
  [
    ...(["a wall's picture", monitorFrame(20001, 2), 64] as const),
    `${HEAD}0300000038000000${SENDER}0b000000${"0".repeat(32)}214e000002000000`,
  ],
])("%s takes the bytes that units expect", (_, frame, size, bytes) => {
  expect([frame.length, hex(frame)]).toEqual([size, bytes]);
});

/** A frame as units send it: another beginning, and lengths that nobody keeps. */
const sent = (type: number, body: string | number[]) =>
  Buffer.concat([Buffer.from([9, 9, 9, 9, 9, 9, 9, 9, type, 0, 0, 0]), Buffer.alloc(24), Buffer.from(body as string)]);
const RTSP = "rtsp://192.168.1.20:554/door";

test.each<[what: string, frame: Uint8Array, read: unknown]>([
  ["an address, and what was left in the buffer", sent(4, `${RTSP}\0\xff\0rubbish`), { kind: "stream", address: RTSP }],
  [
    "an address with a password",
    sent(4, "rtsp://a:b@10.0.0.2/1"),
    { kind: "stream", address: "rtsp://a:b@10.0.0.2/1" },
  ],
  ["an address in the world", sent(4, "rtsp://8.8.8.8/1"), undefined],
  ["a home address that only is the password", sent(4, "rtsp://10.0.0.2:1@8.8.8.8/1"), undefined],
  ["a name that begins like a home address", sent(4, "rtsp://10.0.0.2.example/1"), undefined],
  ["no address of four numbers", sent(4, "rtsp://192.168.1/1"), undefined],
  ["another kind of address", sent(4, "http://10.0.0.2/?rtsp://10.0.0.2"), undefined],
  ["half a character", sent(4, [0xe5, 0xbc]), undefined],
  ["the end of a stream", sent(4, [2, 0, 0, 0]), { kind: "streamEnd" }],
  ["a text cut before its end", sent(4, [2, 0, 0]), undefined],
  ["a command", sent(3, [0x2c, 1, 0, 0]), { kind: "control", command: 300, rest: Buffer.alloc(0) }],
  ["a cut command", sent(3, [0x14, 0, 0]), undefined],
  ["a door's result without the result", sent(3, [0x15, 0, 0, 0]), undefined],
  ["sound", soundFrame(Uint8Array.of(7, 8)), { kind: "sound", sound: Uint8Array.of(7, 8) }],
  ["sound without a sound", soundFrame(new Uint8Array()), undefined],
  ["anything else", sent(5, [1]), { kind: "video" }],
])("%s is read as what it is", (_, frame, read) => {
  expect(readFrame(frame)).toEqual(read);
});

test("no bytes are too strange to be read", () => {
  const typed = fc.tuple(fc.constantFrom(2, 3, 4, 5), fc.uint8Array({ maxLength: 60 }));
  fc.assert(
    fc.property(typed, ([type, bytes]) => {
      for (let end = 0; end <= bytes.length; end += 7) readFrame(sent(type, [...bytes]).subarray(0, end));
      readFrame(bytes);
    }),
  );
});
