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
  ["audio", soundFrame(Uint8Array.of(0xd5, 1)), 22, `${HEAD}020000000e00000000000000d501`],
  [
    ...(["a search for any station", keepAliveFrame([]), 50] as const),
    `${HEAD}030000002a000000${SENDER}2c0100000100${"30".repeat(8)}`,
  ],
  [
    ...(["a search for two stations", keepAliveFrame(["12345678", "abcdefgh"]), 66] as const),
    `${HEAD}030000003a000000${SENDER}2c010000030031323334353637386162636465666768${"30".repeat(8)}`,
  ],
  [
    ...(["a request for the video at the door", monitorFrame(4, 1), 64] as const),
    `${HEAD}0300000038000000${SENDER}0b000000${"0".repeat(32)}0400000001000000`,
  ],
  [
    ...(["a request for the video of a wall station", monitorFrame(20001, 2), 64] as const),
    `${HEAD}0300000038000000${SENDER}0b000000${"0".repeat(32)}214e000002000000`,
  ],
])("encodes %s in the format of the stations", (_, frame, size, bytes) => {
  expect([frame.length, hex(frame)]).toEqual([size, bytes]);
});

/** A frame as stations send it: with a different start, and without valid lengths. */
const sent = (type: number, body: string | number[]) =>
  Buffer.concat([Buffer.from([9, 9, 9, 9, 9, 9, 9, 9, type, 0, 0, 0]), Buffer.alloc(24), Buffer.from(body as string)]);
const RTSP = "rtsp://192.168.1.20:554/door";

test.each<[what: string, frame: Uint8Array, read: unknown]>([
  [
    "an address, followed by remains of the buffer",
    sent(4, `${RTSP}\0\xff\0rubbish`),
    { kind: "stream", address: RTSP },
  ],
  [
    "an address with a password",
    sent(4, "rtsp://a:b@10.0.0.2/1"),
    { kind: "stream", address: "rtsp://a:b@10.0.0.2/1" },
  ],
  ["an address on the internet", sent(4, "rtsp://8.8.8.8/1"), undefined],
  ["an internet address with a home address as the user name", sent(4, "rtsp://10.0.0.2:1@8.8.8.8/1"), undefined],
  ["a host name that starts like a home address", sent(4, "rtsp://10.0.0.2.example/1"), undefined],
  ["an address with only three numbers", sent(4, "rtsp://192.168.1/1"), undefined],
  ["an address with another protocol", sent(4, "http://10.0.0.2/?rtsp://10.0.0.2"), undefined],
  ["an incomplete character", sent(4, [0xe5, 0xbc]), undefined],
  ["the end of a stream", sent(4, [2, 0, 0, 0]), { kind: "streamEnd" }],
  ["a truncated text", sent(4, [2, 0, 0]), undefined],
  ["a command", sent(3, [0x2c, 1, 0, 0]), { kind: "control", command: 300, rest: Buffer.alloc(0) }],
  ["a truncated command", sent(3, [0x14, 0, 0]), undefined],
  ["an unlock reply without a result", sent(3, [0x15, 0, 0, 0]), undefined],
  ["audio", soundFrame(Uint8Array.of(7, 8)), { kind: "sound", sound: Uint8Array.of(7, 8) }],
  ["empty audio", soundFrame(new Uint8Array()), undefined],
  ["a frame of any other type", sent(5, [1]), { kind: "video" }],
])("parses or rejects %s", (_, frame, read) => {
  expect(readFrame(frame)).toEqual(read);
});

test("any bytes can be parsed without an error", () => {
  const typed = fc.tuple(fc.constantFrom(2, 3, 4, 5), fc.uint8Array({ maxLength: 60 }));
  fc.assert(
    fc.property(typed, ([type, bytes]) => {
      for (let end = 0; end <= bytes.length; end += 7) readFrame(sent(type, [...bytes]).subarray(0, end));
      readFrame(bytes);
    }),
  );
});
