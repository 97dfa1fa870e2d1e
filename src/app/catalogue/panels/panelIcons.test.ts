import { expect, test } from "vitest";
import { VdeviceType } from "#app/base/VdeviceType";
import { picture } from "#app/picture/picture";
import * as icons from "../DataConvertCenter";

const lcdIcon = (number: number, color = "white", generation = "new") =>
  icons.requireLcdSingleImage(`map${number}.bmp`, color, "default", generation);

test("maps stored icon ids to their index in pickers", () => {
  expect(icons.touchControlScreenIconSelectNum).toEqual([3, 0, 1, 2, 6, 7, 8, 9, 10, 11, 4, 5, 12]);
  expect(icons.touchControlSceneIconNum).toEqual([
    23, 4, 7, 3, 6, 22, 21, 9, 10, 12, 13, 1, 0, 24, 25, 15, 16, 18, 14, 20, 8, 27, 17, 11, 26, 29, 19, 5, 2, 28,
  ]);
  expect(icons.gatewayFourInchSceneIconSort[0]).toBe("scene_12");
  expect(icons.touchControlScreenIconSelectSort[3]).toBe("screen_select_0");
});

test("each icon of a series has its own drawing", () => {
  const unknown = picture("unknown_device");
  const series = {
    screens: icons.touchControlScreenIconSelect,
    otherScreens: icons.touchControlScreenIconNoSelect,
    fourInch: [...icons.gatewayScreenIconSelectSortFouInch, ...icons.gatewayScreenIconSelectFouInch],
    scenes: icons.gatewayFourInchSceneIcon,
    lcd: Array.from({ length: 27 }, (_, number) => lcdIcon(number)!),
    templates: icons.newScreenList.map(({ image }) => image),
  };
  const drawings = Object.values(series).map((names) => new Set(names.map((name) => picture(name))));
  expect(drawings.map(({ size }) => size)).toEqual([13, 13, 10, 30, 27, 12]);
  expect(drawings.some((set) => set.has(unknown))).toBe(false);
});

test("buttons for devices and alarm inputs of indoor stations have icons", () => {
  const zones = Object.entries(VdeviceType).filter(([name]) => name.startsWith("V_TYPE_INDOOR"));
  const names = [
    ...icons.touchControlDeviceIcon.toSpliced(12, 1),
    ...icons.touchControlDeviceIconGatawayFourInch.slice(1),
    ...zones.map(([, type]) => icons.indoorIcon(type)),
  ];
  expect(names).toHaveLength(19 + 9 + 10);
  expect(names.filter((name) => picture(name) === picture("unknown_device"))).toEqual([]);
});

test("returns the icon of an LCD panel's button by number, background and panel generation", () => {
  expect(lcdIcon(0, "gray")).toBe("lcd_icon_20_white");
  expect(lcdIcon(14, "white", "old")).toBe("lcd_icon_4_70");
  expect([lcdIcon(20, "white", "old"), lcdIcon(21, "white", "old"), lcdIcon(27)]).toEqual([
    "lcd_icon_19_70",
    undefined,
    undefined,
  ]);
  const ofKey = (key: object | undefined) => icons.requireLcdSingleImage(key, "white", "", "new");
  expect([{ icon_name: "map5.bmp" }, { icon_name: "map" }, {}, undefined].map(ofKey)).toEqual([
    "lcd_icon_3_70",
    undefined,
    undefined,
    undefined,
  ]);
});
