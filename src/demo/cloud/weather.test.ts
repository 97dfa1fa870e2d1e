import { expect, test } from "vitest";
import type { CloudCall } from "./CloudRequest";
import { weatherRequests } from "./weather";

const ask = (path: string, headers = {}) =>
  JSON.parse(JSON.stringify(weatherRequests.find((row) => row.path === path)!.handle({ headers } as CloudCall)));
const now = (city: string, weatherdate: string) => {
  const locationname = encodeURI(encodeURI(city));
  return JSON.parse(ask("/noauth/weather", { locationname, weatherdate }).data).results[0].now;
};

test("finds the city nearest to a position", () => {
  const place = ask("/noauth/weather/cityLocation", { longitude: "121.3", latitude: "31.1" });
  expect(place).toMatchObject({ attribution2: "上海", locationNameEng: "Shanghai" });
  expect(() => ask("/noauth/weather/cityLocation", { longitude: "east", latitude: "1" })).toThrow("4000");
});

test("the weather matches the season, the time of day and the city, which can be named in Chinese or English", () => {
  const degrees = (city: string, month: number) => {
    const days = Array.from({ length: 28 }, (_, day) =>
      Number(now(city, `2027-${month}-${day + 1} 13:0:0`).temperature),
    );
    return days.reduce((sum, day) => sum + day) / days.length;
  };
  expect(degrees("哈尔滨", 1)).toBeLessThan(-8);
  expect(Math.abs(degrees("Harbin", 7) - 25)).toBeLessThan(5);
  expect(Math.abs(degrees("三亚", 1) - 22)).toBeLessThan(5);
  const night = Array.from({ length: 28 }, (_, day) => now("西安", `2027-5-${day + 1} 23:0:0`).code);
  expect(night).toContain("1");
  expect(night).not.toContain("0");
  expect(now("Atlantis", "2027-01-01 0:0:0")).toBe(undefined);
});
