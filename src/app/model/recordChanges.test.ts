import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { notifyRecordChanged, subscribeToRecord } from "./recordChanges";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** How often 20 cards are painted in two seconds, while so many of them report by turns. */
function paintsWhile(reporting: number, distance: number): number {
  const paint = vi.fn();
  const ends = Array.from({ length: 20 }, (_, lamp) => subscribeToRecord(`d:${lamp}`, () => paint(Date.now())));
  for (let report = 0; report * distance < 2000; report++) {
    notifyRecordChanged(`d:${report % reporting}`);
    vi.advanceTimersByTime(distance);
  }
  vi.advanceTimersByTime(1000);
  for (const end of ends) end();
  return new Set(paint.mock.calls.map(([time]) => time)).size;
}

test("each report of one lamp is drawn by itself, and a flood from many together, ten times a second", () => {
  expect(paintsWhile(1, 20)).toBe(100);
  expect(paintsWhile(20, 40)).toBe(50);
  const flood = paintsWhile(20, 10);
  expect(flood).toBeGreaterThanOrEqual(15);
  expect(flood).toBeLessThanOrEqual(25);
});
