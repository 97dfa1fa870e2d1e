import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { createTestHouse, home, takeNotices } from "../cloud/testCloud";
import { showcaseHouse } from "../house/showcaseHouse";
import { ActivitySimulator } from "./ActivitySimulator";

beforeEach(() => createTestHouse(showcaseHouse));
afterEach(() => vi.useRealTimers());

test("sensor readings change while activity is simulated, and stay in a realistic range", async () => {
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(takeNotices()).toEqual([]);

  const life = new ActivitySimulator(home);
  life.start();
  await vi.advanceTimersByTimeAsync(3_600_000);
  life.close();
  const told = takeNotices().flatMap(({ function: news }): Fields[] => (news ? [news] : []));
  const valuesOf = (field: string) => new Set(told.flatMap((news) => (field in news ? [news[field]] : [])));
  expect([...valuesOf("people")].sort()).toEqual([false, true]);
  for (const [field, low, high] of [
    ["temperature", 18, 28],
    ["humidness", 35, 70],
    ["illumination", 5, 450],
  ] as const) {
    const values = valuesOf(field);
    expect(values.size).toBeGreaterThan(5);
    for (const value of values) expect(value === Math.min(Math.max(value, low), high), `${field} ${value}`).toBe(true);
  }
  await vi.advanceTimersByTimeAsync(3_600_000);
  expect(takeNotices()).toEqual([]);
});
