import { expect, test } from "vitest";
import { sunTime } from "./sunTime";

test.each([
  ["Beijing", 116.41, 39.9, "2024-06-20T20:46Z", "2024-06-21T11:46Z"],
  ["Beijing", 116.41, 39.9, "2024-12-20T23:33Z", "2024-12-21T08:53Z"],
  ["London", -0.13, 51.51, "2024-03-20T06:03Z", "2024-03-20T18:14Z"],
  ["Sydney", 151.21, -33.87, "2024-12-20T18:41Z", "2024-12-21T09:05Z"],
])("calculates sunrise and sunset in %s to within two minutes", (_, longitude, latitude, rise, set) => {
  for (const [which, time] of [
    ["sunrise", rise],
    ["sunset", set],
  ] as const) {
    const awaited = Date.parse(time);
    expect(Math.abs(sunTime(which, longitude, latitude, awaited) - awaited) / 60_000, which).toBeLessThan(2);
  }
});

test("returns NaN if the sun doesn't set", () => {
  expect(sunTime("sunset", 18.96, 69.65, Date.parse("2024-06-21T20:00Z"))).toBeNaN();
});
