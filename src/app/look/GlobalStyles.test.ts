import { expect, test, vi } from "vitest";

async function stylesFor(width: number, height: number, devicePixelRatio = 3, screen = [width, height]) {
  vi.resetModules();
  vi.stubGlobal("window", { innerWidth: width, innerHeight: height, devicePixelRatio });
  vi.stubGlobal("screen", { width: screen[0], height: screen[1] });
  return import("./GlobalStyles");
}

test.each([
  [375, 667, [17, 16, 15, 14, 12.5, 11, 9], 100.5, 25.5],
  [360, 640, [16, 15, 14, 13, 12, 10.5, 8.5], 96, 24],
  [414, 667, [17, 16, 15, 14, 12.5, 11, 9], 100.5, 25.5],
])("scales the text sizes to a window of %i x %i", async (width, height, headings, temperature, zero) => {
  const { GlobalStyles: styles } = await stylesFor(width, height);
  const { heading_first, heading_second, heading_third, heading_fourth, heading_fifth_state } = styles;
  const shown = [heading_first, heading_second, heading_third, heading_fourth, heading_fifth_state];
  const sizes = [...shown, styles.heading_fifth, styles.heading_sixth].map(({ fontSize }) => fontSize);
  expect(sizes).toEqual(headings);
  expect([styles.tempTextFontSize, styles.zeroTextFontSize]).toEqual([temperature, zero]);
});

test("scales text by width or height, whichever is smaller relative to the reference window", async () => {
  expect((await stylesFor(411, 731)).customTextFontSize(31)).toBe(17);
  expect((await stylesFor(320, 568)).customTextFontSize(31)).toBe(13.5);
  expect((await stylesFor(360, 640)).customTextFontSize(25)).toBe(12);
});

test.each([
  ["the upper half of a phone screen", 390, 300, [390, 844]],
  ["a part of a phone screen in landscape", 390, 350, [844, 390]],
  ["a narrow window on a computer", 390, 700, [1920, 1080]],
])("uses the text size of a full phone screen in %s", async (_, width, height, screen) => {
  expect((await stylesFor(width, height, 3, screen)).customTextFontSize(31)).toBe(16.5);
});

test("calculates the heights of the title bar and popups, and converts dp and px", async () => {
  const { GlobalStyles, PopSize, getDimensbyDP, getDimensbyPX } = await stylesFor(360, 640, 2);
  expect([GlobalStyles.TitleViewHeight, PopSize.height]).toEqual([50, 384]);
  expect([getDimensbyDP(), getDimensbyDP(100), getDimensbyPX(168)]).toEqual([0, 66, 56]);
});
