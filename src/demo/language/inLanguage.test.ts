import { afterAll, beforeAll, expect, test } from "vitest";
import { announcements } from "../cloud/announcements";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { findTarget } from "../house/House";
import { largeHouse } from "../house/largeHouse";
import { showcaseHouse } from "../house/showcaseHouse";
import { inLanguage, setDemoLanguage } from "./inLanguage";

beforeAll(() => setDemoLanguage("en-GB"));
afterAll(() => setDemoLanguage("zh-CN"));

test("everything in an English home has an English name", () => {
  const houses = [demoHouse, showcaseHouse, largeHouse(10)].map(buildHouse);
  const all = houses.map(({ rooms, devices, gateways, intercoms, scenes, ...rest }) => [
    ...[rooms, devices, gateways, intercoms, scenes].map((map) => [...map.values()]),
    rest,
  ]);
  // Multifunction panels only show Chinese.
  const isChinese = (name: string, value: unknown) => name === "screen_list" && /场景|灯光/.test(JSON.stringify(value));
  const texts = JSON.stringify([all, announcements()], (name, value) => {
    if (isChinese(name, value)) return undefined;
    return typeof value === "string" && value.startsWith("{") ? JSON.parse(value) : value;
  });
  expect(texts.match(/[^"\\]*\p{Script=Han}[^"\\]*/gu)).toBeNull();
  expect(findTarget(houses[0], "Lounge Sofa lamp").channel).toBeDefined();
});

test.each([
  ["WiFi插座10A", "Wi-Fi socket 10A"],
  ["灯1-2", "Lamp 1-2"],
  ["一键智慧触摸面板", "1-button smart touch panel"],
  ["Oma's lamp", "Oma's lamp"],
])("translates %s to %s", (chinese, english) => {
  expect(inLanguage(chinese)).toBe(english);
});
