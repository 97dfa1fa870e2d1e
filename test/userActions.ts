import type { Locator, Page } from "playwright-core";
import { expect } from "vitest";

// The functions in this file find elements by their visible text.
export const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
export const press = (page: Page, name: string): Promise<void> => button(page, name).click();
export const type = (page: Page, name: string, text: string): Promise<void> =>
  page.getByRole("textbox", { name, exact: true }).fill(text);
export const waitForText = (page: Page, text: string): Promise<void> => page.getByText(text, { exact: true }).waitFor();

/** Types a voice command. */
export async function typeVoiceCommand(page: Page, sentence: string): Promise<void> {
  await type(page, "请输入信息", sentence);
  await page.keyboard.press("Enter");
}

/** Scrolls a long list until a row can be tapped. `from` is a row that is visible now. */
export async function scrollTo(page: Page, name: string, from: string): Promise<void> {
  await button(page, from).hover();
  const isThere = async () => {
    await page.mouse.wheel(0, 500);
    return button(page, name).count();
  };
  await expect.poll(isThere).toBe(1);
}

/** Returns the number of frames that the video has shown. */
export const shownFrameCount = (page: Page): Promise<number> =>
  page.locator("video").evaluate((video: HTMLVideoElement) => video.getVideoPlaybackQuality().totalVideoFrames);

export async function logOut(page: Page): Promise<void> {
  await press(page, "我的");
  await press(page, "设置");
  await press(page, "退出登录");
}

/** Reloads the app after the phone has saved the last changes, because a test is faster than any user. */
export async function reopen(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const ended = (task: IDBRequest | IDBTransaction, event: string) =>
      new Promise((done) => task.addEventListener(event, done, { once: true }));
    const opening = indexedDB.open("home");
    await ended(opening, "success");
    // The app writes one entry after the other. Each transaction here lets one of them finish first.
    for (let turn = 0; turn < 10; turn++) await ended(opening.result.transaction("settings", "readwrite"), "complete");
    opening.result.close();
  });
  await page.reload();
}

/** Creates a linkage: the panel's key switches on the lamp 氛围灯. */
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

/** Fills in a new zone without saving it: a person in the bathroom triggers the siren. */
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
