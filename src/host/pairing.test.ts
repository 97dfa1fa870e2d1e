import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { type Pairing, pairing } from "./pairing";

const kept = new Map<string, string>();
const files = {
  read: (name: string) => kept.get(name) ?? "",
  write: (name: string, text: string) => kept.set(name, text),
};
const codes: string[] = [];
const start = () => pairing(files, (code) => codes.push(code));
let phones: Pairing;

beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());
beforeEach(() => {
  codes.length = 0;
  phones = start();
  phones.offer();
});

/** A guess, with all the time that its answer may take. */
async function guess(code: string): Promise<string | undefined> {
  const answer = phones.pair(code);
  await vi.advanceTimersByTimeAsync(1000);
  return answer;
}

test("a code pairs one phone, which a restart still knows by a secret that is written nowhere", async () => {
  const [one, other] = await Promise.all([guess(codes[0]), guess(codes[0])]);
  expect(other).toBeUndefined();
  expect([...kept.values()].join()).not.toContain(one);
  phones = start();
  expect([one!, "", "x", kept.get("phones")!.trim()].map(phones.knows)).toEqual([true, false, false, false]);

  phones.offer();
  const next = await guess(codes[1]);
  expect([one!, next!].map(start().knows)).toEqual([true, true]);
});

test("a code ends after ten minutes, and only then is there another", async () => {
  vi.advanceTimersByTime(10 * 60_000 - 1);
  phones.offer();
  expect(codes).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(await guess(codes[0])).toBeUndefined();
  phones.offer();
  expect(await guess(codes[1])).toBeDefined();
});

test("wrong guesses are taken one a second, and five of them end the code", async () => {
  const many = Promise.all(Array.from({ length: 50 }, () => phones.pair("0000000000")));
  expect(await guess(codes[0])).toBeUndefined();
  await many;
  phones.offer();
  expect(codes).toHaveLength(1);
  for (let i = 1; i < 5; i++) await guess("");
  expect(await guess(codes[0])).toBeUndefined();
  phones.offer();
  expect(codes).toHaveLength(2);
  expect(await guess(codes[1])).toBeDefined();
});
