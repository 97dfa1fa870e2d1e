import { expect, test } from "vitest";
import { decodeALaw, decodeMuLaw, encodeALaw } from "./g711";

const codes = Uint8Array.from({ length: 256 }, (_, code) => code);
const samplesOf = (...coded: number[]) => Array.from(decodeALaw(Uint8Array.from(coded)), (sample) => sample * 32768);

test("encodes and decodes G.711 audio without changing its volume", () => {
  expect(encodeALaw(decodeALaw(codes))).toEqual(codes);
  expect(samplesOf(0xaa, 0x2a, 0xd5, 0x55, 0xc5)).toEqual([32256, -32256, 8, -8, 264]);
  expect(encodeALaw(Float32Array.of(2, -2, 0))).toEqual(Uint8Array.of(0xaa, 0x2a, 0xd5));
  expect(Array.from(decodeMuLaw(Uint8Array.of(0x80, 0, 0xff, 0xef)), (sample) => sample * 32768)).toEqual([
    32124, -32124, 0, 132,
  ]);
});
