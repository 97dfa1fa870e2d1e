import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { notifyRecordChanged, subscribeToRecord } from "./recordChanges";

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Returns how often 20 cards render in two seconds. `reporting` of them report alternately, every `distance` ms. */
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

test("renders each report of a single lamp, but throttles reports of many lamps to ten renders a second", () => {
  expect(paintsWhile(1, 20)).toBe(100);
  expect(paintsWhile(20, 40)).toBe(50);
  const flood = paintsWhile(20, 10);
  expect(flood).toBeGreaterThanOrEqual(15);
  expect(flood).toBeLessThanOrEqual(25);
});
