import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press, type, waitForText } from "./userActions";

const home = testHome();
/** Returns the state of a music room, as its host plays it. */
async function roomState(room = "客厅音乐"): Promise<Record<string, unknown>> {
  const rooms = (await home.control("music", {})) as Record<string, Record<string, unknown>>;
  return rooms[room]!;
}
const playedSong = (page: Page) => page.locator(".player b").textContent();

test("a music room plays a song from the charts and can be controlled with its player", async () => {
  const page = await home.loggedInPhone();
  await press(page, "客厅");
  await page.locator(".card", { hasText: "音乐" }).click();
  await press(page, "云音乐");
  await page.locator(".charted").first().click();
  const song = page.locator(".song .what").nth(3);
  const name = await song.locator("span").textContent();
  await song.click();
  await page.locator(".listening .title", { hasText: name! }).waitFor();
  expect(await roomState()).toMatchObject({ playStat: "playing", media: { songName: name } });

  await press(page, "音量");
  await page.getByRole("slider", { name: "音量" }).press("End");
  await expect.poll(() => roomState()).toMatchObject({ volume: 30 });
  await page.goBack();
  await press(page, "暂停播放");
  await button(page, "播放").waitFor();
  expect(await roomState()).toMatchObject({ playStat: "pause" });

  // Back from the chart and the tabs to the room's page.
  for (let pages = 0; pages < 3; pages++) await press(page, "返回");
  expect(await playedSong(page)).toBe(name);
  await press(page, "下一首");
  await expect.poll(() => playedSong(page)).not.toBe(name);

  await press(page, "播放列表");
  await page.locator(".songqueue .what").first().click();
  await page.locator(".listening").waitFor();
});

test("a room of a music host gets a card, and a scene plays a song there", async () => {
  const page = await home.loggedInPhone();
  await press(page, "客厅");
  await page.locator(".card", { hasText: "音乐" }).click();
  await press(page, "新歌速递");
  const song = page.locator(".song").nth(2);
  const name = await song.locator(".what span").first().textContent();
  await button(page, `添加到 ${name}`).click();
  await press(page, "情景模式");
  await waitForText(page, "歌曲已添加");
  await page.goBack();
  await page.goBack();
  await page.locator(".card", { hasText: "音乐" }).click({ delay: 700 });
  // Both rooms are listed. The second one is removed and added again.
  await page.getByRole("button", { name: "删除 餐厅音乐" }).click();
  await press(page, "点击添加关联设备");
  await press(page, "餐厅音乐");
  await press(page, "保存");
  await page.locator(".card", { hasText: "餐厅音乐" }).waitFor();

  await press(page, "常用");
  await press(page, "全部");
  await press(page, "添加");
  await type(page, "输入名称", "开饭");
  await press(page, "添加设备");
  await press(page, "全部房间");
  await page.getByRole("option", { name: "客厅" }).click();
  await button(page, "餐厅音乐").first().click();
  await press(page, "保存");
  await page.getByRole("button", { name: /^餐厅音乐/ }).click();
  await press(page, "确定");
  await press(page, "保存");
  await press(page, "开饭");
  await expect.poll(() => roomState("餐厅音乐")).toMatchObject({ playStat: "playing", media: { songName: name } });
});
