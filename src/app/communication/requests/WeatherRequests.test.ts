import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Position } from "#app/platform/location";
import { sent } from "#app/testing/httpFake";
import { getPosition } from "./GetPosition";
import { getCityList, getCityWeather } from "./WeatherRequests";

vi.mock(import("#app/base/debug"), () => ({ debug: vi.fn() }));
vi.mock(import("#app/platform/http"), () => import("#app/testing/httpFake"));

const [ok, fail] = [vi.fn(), vi.fn()];
beforeEach(() => {
  sent.length = 0;
  vi.clearAllMocks();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each([
  ["北京", new Date(2025, 0, 1, 0, 0, 5), "%25E5%258C%2597%25E4%25BA%25AC", "2025-01-01 0:0:5"],
  ["北京\ud83c", new Date(2025, 0, 1, 0, 0, 5), "%25E5%258C%2597%25E4%25BA%25AC", "2025-01-01 0:0:5"],
  ["New York", new Date(2024, 2, 5, 9, 7, 3), "New%2520York", "2024-03-05 9:7:3"],
])("requests the weather in %s with the phone's local time", (name, now, locationName, weatherDate) => {
  vi.useFakeTimers({ now });
  getCityWeather(name, ok, fail);
  expect(sent[0]).toMatchObject({ method: "GET", headers: { locationName, weatherDate }, body: undefined });
  expect(sent[0]!.url).toMatch(/\/noauth\/weather$/);
});

test("loading the cities fails if the reply isn't a list", () => {
  for (const body of [[{ id: 1 }], { id: 1 }]) {
    getCityList(ok, fail);
    sent.at(-1)!.answer(undefined, body);
  }
  expect([ok.mock.calls, fail.mock.calls.length]).toEqual([[[[{ id: 1 }]]], 1]);
});

/** Mocks a phone whose position `answer` returns. */
function phone(answer: (found: (fix: { coords: Position }) => void, lost: (error: { code: number }) => void) => void) {
  vi.stubGlobal("navigator", { geolocation: { getCurrentPosition: answer } });
}

test("returns the city of the phone's position, or fails once and returns whether the user denied access", async () => {
  phone((found) => found({ coords: { longitude: 120.16, latitude: -0.5 } }));
  getPosition(ok, fail);
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(sent[0]!.headers).toMatchObject({ longitude: "120.16", latitude: "-0.5" });
  sent[0]!.answer(undefined, { attribution2: "杭州" });
  expect(ok).toHaveBeenCalledWith({ attribution2: "杭州" });

  getPosition(ok, fail);
  await vi.waitFor(() => expect(sent).toHaveLength(2));
  sent[1]!.break();
  for (const code of [1, 2, 3]) {
    phone((_, lost) => lost({ code }));
    getPosition(ok, fail);
    await vi.waitFor(() => expect(fail).toHaveBeenCalledTimes(1 + code));
  }
  expect(fail.mock.calls).toEqual([[false], [true], [false], [false]]);
});

test("fails after 20 s if the user ignores the permission prompt", async () => {
  vi.useFakeTimers();
  phone(() => {});
  getPosition(ok, fail);
  await vi.advanceTimersByTimeAsync(19_999);
  expect(fail).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(fail.mock.calls).toEqual([[false]]);
});
