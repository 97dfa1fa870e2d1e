import { expect, test } from "vitest";
import { LampColor } from "./LampColor";

test("converts colors between lamp and picker, and keeps the picked color when the lamp reports it", () => {
  const color = new LampColor();
  expect(["643200", "12FFDD", "", undefined, "none"].map((text) => color.toPicker(text))).toEqual([
    "ff7f00",
    "2dffff",
    "12FFDD",
    "12FFDD",
    "12FFDD",
  ]);
  expect([color.toLamp(""), color.toLamp("FF8000")]).toEqual(["076464", "643200"]);
  expect([color.toPicker("643200"), color.toPicker("643201")]).toEqual(["FF8000", "ff7f02"]);
});
