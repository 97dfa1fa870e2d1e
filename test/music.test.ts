import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { button, press } from "./steps";
import { testHome } from "./testHome";

const home = testHome();
const ROOM = "客厅音乐";

/** What the room does, as one hears it there. */
async function heard(): Promise<Record<string, unknown>> {
  const rooms = (await home.control("music", {})) as Record<string, Record<string, unknown>>;
  return rooms[ROOM]!;
}
const plays = (page: Page) => page.locator(".player b").textContent();

test("a room is found, plays a song from the charts, and obeys its player", async () => {
  const page = await home.loggedInPhone();
  await press(page, "客厅");
  await page.locator(".card", { hasText: "音乐" }).click();
  await press(page, "云音乐");
  await page.locator(".charted").first().click();
  const song = page.locator(".song .what").nth(3);
  const name = await song.locator("span").textContent();
  await song.click();
  await page.locator(".listening .title", { hasText: name! }).waitFor();
  expect(await heard()).toMatchObject({ playStat: "playing", media: { songName: name } });

  await press(page, "音量");
  await page.getByRole("slider", { name: "音量" }).press("End");
  await expect.poll(heard).toMatchObject({ volume: 30 });
  await page.goBack();
  await press(page, "暂停播放");
  await button(page, "播放").waitFor();
  expect(await heard()).toMatchObject({ playStat: "pause" });

  // Back over the chart, and the tabs, to the room's page.
  for (let pages = 0; pages < 3; pages++) await press(page, "返回");
  expect(await plays(page)).toBe(name);
  await press(page, "下一首");
  await expect.poll(() => plays(page)).not.toBe(name);

  await press(page, "播放列表");
  await page.locator(".songqueue .what").first().click();
  await page.locator(".listening").waitFor();
});
