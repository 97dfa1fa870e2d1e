import type { Locator, Page } from "playwright-core";
import { expect } from "vitest";

/** What a user does and sees on a page, by the words that are there. */
export const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
export const press = (page: Page, name: string): Promise<void> => button(page, name).click();
export const type = (page: Page, name: string, text: string): Promise<void> =>
  page.getByRole("textbox", { name, exact: true }).fill(text);
export const waitForText = (page: Page, text: string): Promise<void> => page.getByText(text, { exact: true }).waitFor();

/** Types a sentence where the app listens. */
export async function typeVoiceCommand(page: Page, sentence: string): Promise<void> {
  await type(page, "请输入信息", sentence);
  await page.keyboard.press("Enter");
}

/** Scrolls a long list, from where this row of it is, until another one can be tapped. */
export async function scrollTo(page: Page, name: string, from: string): Promise<void> {
  await button(page, from).hover();
  const isThere = async () => {
    await page.mouse.wheel(0, 500);
    return button(page, name).count();
  };
  await expect.poll(isThere).toBe(1);
}

/** How many pictures of a stream or a film have been shown. */
export const shownFrameCount = (page: Page): Promise<number> =>
  page.locator("video").evaluate((video: HTMLVideoElement) => video.getVideoPlaybackQuality().totalVideoFrames);

export async function logOut(page: Page): Promise<void> {
  await press(page, "我的");
  await press(page, "设置");
  await press(page, "退出登录");
}

/** Opens the app anew once the phone has kept what was just done: no finger is as fast as a journey. */
export async function reopen(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const ended = (task: IDBRequest | IDBTransaction, event: string) =>
      new Promise((done) => task.addEventListener(event, done, { once: true }));
    const opening = indexedDB.open("home");
    await ended(opening, "success");
    // The app writes one entry after the other: each turn lets one of them go first.
    for (let turn = 0; turn < 10; turn++) await ended(opening.result.transaction("settings", "readwrite"), "complete");
    opening.result.close();
  });
  await page.reload();
}

/** Makes a linkage: the panel's key turns the lamp 氛围灯 on. */
export async function createLampLinkage(page: Page, name: string, panel: string, key: Locator): Promise<void> {
  const choose = (device: string) => page.locator(".item .what:visible", { hasText: device }).click();
  await press(page, "联动");
  await press(page, "添加");
  await type(page, "名称", name);
  await press(page, "任意条件");
  await press(page, "触摸按键时");
  await choose(panel);
  await key.click();
  await press(page, "确定");
  await press(page, "保存");
  await press(page, "点击添加结果");
  await choose("氛围灯");
  await press(page, "开");
  for (const _ of ["action", "results", "linkage"]) await press(page, "保存");
  await waitForText(page, name);
}

/** Fills in a new zone, to be saved: whoever is in the bathroom sets off the siren. */
export async function fillInZone(page: Page, name: string): Promise<void> {
  await press(page, "安防");
  await press(page, "添加");
  await type(page, "请输入名称", name);
  await press(page, "添加 如果触发某个条件时");
  await page.getByRole("button", { name: "人体感应器" }).last().click();
  await press(page, "保存");
  await press(page, "添加 就执行以下结果");
  await press(page, "报警器");
  await press(page, "保存");
}
