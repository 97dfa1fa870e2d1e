import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { createPhonePairing, type PhonePairing } from "./phonePairing";

const stored = new Map<string, string>();
const files = {
  read: (name: string) => stored.get(name) ?? "",
  write: (name: string, text: string) => stored.set(name, text),
};
const codes: string[] = [];
const start = () => createPhonePairing(files, (code) => codes.push(code));
let phones: PhonePairing;

beforeAll(() => void vi.useFakeTimers());
afterAll(() => void vi.useRealTimers());
beforeEach(() => {
  codes.length = 0;
  phones = start();
  phones.showCode();
});

/** Tries a code, and waits as long as the reply may take. */
async function guess(code: string, from = "192.168.1.2"): Promise<string | undefined> {
  const answer = phones.pair(code, from);
  await vi.advanceTimersByTimeAsync(1000);
  return answer;
}

test("a code pairs one phone, whose secret is still valid after a restart but isn't stored in plain text", async () => {
  const [one, other] = await Promise.all([guess(codes[0]), guess(codes[0])]);
  expect(other).toBeUndefined();
  expect([...stored.values()].join()).not.toContain(one);
  phones = start();
  expect([one!, "", "x", stored.get("phones")!.trim()].map(phones.isPaired)).toEqual([true, false, false, false]);

  phones.showCode();
  const next = await guess(codes[1]);
  expect([one!, next!].map(start().isPaired)).toEqual([true, true]);
});

test("a code expires after ten minutes, and only then there is a new one", async () => {
  vi.advanceTimersByTime(10 * 60_000 - 1);
  phones.showCode();
  expect(codes).toHaveLength(1);
  vi.advanceTimersByTime(1);
  expect(await guess(codes[0])).toBeUndefined();
  phones.showCode();
  expect(await guess(codes[1])).toBeDefined();
});

test("a code expires if the clock is set back, and the next one is shown", async () => {
  vi.setSystemTime(Date.now() - 24 * 60 * 60_000);
  expect(await guess(codes[0])).toBeUndefined();
  phones.showCode();
  expect(await guess(codes[1])).toBeDefined();
});

test("an address can try one wrong code per second, and can't stop other phones from pairing", async () => {
  const STRANGER = "192.168.1.66";
  const many = Promise.all(Array.from({ length: 50 }, () => phones.pair("0000000000", STRANGER)));
  expect(await guess(codes[0], STRANGER)).toBeUndefined();
  await many;
  for (let i = 2; i < 10 * 60; i++) await guess("", STRANGER);
  void phones.pair("", STRANGER);
  expect(await guess(codes[0])).toBeDefined();
});
