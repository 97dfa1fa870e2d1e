import { expect, test } from "vitest";
import { HouesPicture } from "./HouesPicture";
import { picture } from "./picture";
import { RoomSimpleFocusPicture, RoomSimplePicture } from "./RoomSimplePicture";

const unknown = picture("common/unknown_device.png");

test("every built-in wallpaper and room icon has its own drawing", () => {
  for (const names of [HouesPicture, RoomSimplePicture, RoomSimpleFocusPicture]) {
    const drawings = new Set(names.map((name) => picture(name)));
    expect(drawings.size).toBe(names.length);
    expect(drawings).not.toContain(unknown);
  }
});

test("returns a fallback icon for unknown names", () => {
  const names = ["", "constructor", "__proto__", "a/../b", "scene_icon_x"];
  expect(names.map((name) => picture(name))).toEqual(Array(5).fill(unknown));
  expect(picture("weather_400")).toBe(picture("weather_99"));
  expect(picture("switch_on", "no look")).toBe(picture("icon/switch_on.png"));
});
