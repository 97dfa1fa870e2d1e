import fc from "fast-check";
import { expect, test } from "vitest";
import { encodeFrame, FrameReader, type GatewayFrame } from "./frames";

const SAMPLES: GatewayFrame[] = [
  { topic: "a/灯", payload: '{"a":"开"}' },
  { topic: "", payload: "" },
  { topic: "local/1/2", payload: "灯".repeat(1500) },
  { topic: "local/1/1", payload: "{}" },
];
const WIRE = Buffer.concat(SAMPLES.map(encodeFrame));

/** The end of each sample. */
const ENDS = SAMPLES.map((_, place) => Buffer.concat(SAMPLES.slice(0, place + 1).map(encodeFrame)).length);

test("a frame contains topic and payload, each after its length in bytes (little-endian)", () => {
  const bytes = "7f05000000612fe781af0b0000007b2261223a22e5bc80227d";
  expect(Buffer.from(encodeFrame(SAMPLES[0]!)).toString("hex")).toBe(bytes);
  expect([...new FrameReader().read(Buffer.from(bytes, "hex"))]).toEqual([SAMPLES[0]]);
});

test("reads complete frames in order, wherever the stream was split", () => {
  for (let cut = 0; cut <= WIRE.length; cut++) {
    const reader = new FrameReader();
    const first = [...reader.read(WIRE.subarray(0, cut))];
    expect(first.length, `cut after ${cut}`).toBe(ENDS.filter((end) => end <= cut).length);
    expect([...first, ...reader.read(WIRE.subarray(cut))]).toEqual(SAMPLES);
  }
  const reader = new FrameReader();
  expect([...WIRE].flatMap((byte) => [...reader.read(Uint8Array.of(byte))])).toEqual(SAMPLES);
});

const LIMIT = 32 << 20;
const head = (topic: number, payload = 0) => {
  const bytes = Buffer.alloc(9);
  bytes.writeUInt32LE(topic, 1);
  bytes.writeUInt32LE(payload, 5);
  return bytes;
};
test.each([
  ["a topic above the maximum length is invalid", head(LIMIT + 1), true],
  ["a payload above the maximum length is invalid", head(0, 0xffffffff), true],
  ["a payload of the maximum length is valid", head(0, LIMIT), false],
])("after valid frames, %s", (_, bytes, isBroken) => {
  const reader = new FrameReader();
  expect([...reader.read(Buffer.concat([WIRE, bytes]))]).toEqual(SAMPLES);
  expect(reader.isBroken).toBe(isBroken);
});

test("any bytes can be read without an error", () => {
  const reads = fc.array(fc.uint8Array({ maxLength: 40 }), { maxLength: 5 });
  fc.assert(
    fc.property(reads, (list) => {
      const reader = new FrameReader();
      for (const bytes of list) for (const { payload } of reader.read(bytes)) expect(typeof payload).toBe("string");
    }),
  );
});
