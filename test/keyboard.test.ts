import type { Page } from "playwright-core";
import { beforeEach, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press } from "./userActions";

const home = testHome();
let page: Page;
/** With animations: a closed sheet stays in the document until it has slid out. */
beforeEach(async () => {
  page = await home.loggedInPhone({ reducedMotion: "no-preference" });
  await press(page, "客厅");
});

const waitForFocus = (selector: string, hasText?: string) => page.locator(`${selector}:focus`, { hasText }).waitFor();

test("the focus returns to the button that opened a page above the page of a music room", async () => {
  await page.locator(".card", { hasText: "音乐" }).click();
  await button(page, "本地音乐").press("Enter");
  await waitForFocus("h1", "本地音乐");
  await page.locator(".musicroom > .settings").waitFor({ state: "hidden" });
  await page.goBack();
  await waitForFocus("button", "本地音乐");
});

test("the focus returns to the card after a tap on an alarm has closed two sheets, and to the next alarm or the page after one was closed", async () => {
  await page.getByRole("button", { name: /^空调，/ }).click();
  await press(page, "模式");
  await page.getByRole("dialog", { name: "选择模式" }).waitFor();
  await home.control("push", { title: "报警信息", content: "厨房有烟" });
  await page.getByRole("button", { name: /厨房有烟/ }).click();
  await waitForFocus("h1", "推送消息");
  await page.goBack();
  await waitForFocus("button", "空调");
  await home.control("push", { title: "报警信息", content: "厨房漏水" });
  await button(page, "关闭").press("Enter");
  await waitForFocus("button", "厨房有烟");
  await button(page, "关闭").press("Enter");
  await waitForFocus("h1");
});

test("a room that gets the focus is visible in a window enlarged to 400 %", async () => {
  await page.setViewportSize({ width: 320, height: 256 });
  const room = button(page, "餐厅");
  await room.focus();
  await page.keyboard.press("Shift+Tab");
  await page.keyboard.press("Tab");
  const isVisible = () =>
    room.evaluate((element) => {
      const { left, right, top, bottom } = element.getBoundingClientRect();
      return [top + 5, bottom - 5].every((y) => element.contains(document.elementFromPoint((left + right) / 2, y)));
    });
  await expect.poll(isVisible).toBe(true);
});
