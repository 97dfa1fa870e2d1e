import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { devices: 1000 });
  page = await home.loggedInPhone();
  await press(page, "我的");
  await press(page, "设备管理");
});

const scroll = (top: number) =>
  page.locator(".longlist").evaluate((list, place) => {
    list.scrollTop = place;
  }, top);
/** Returns the text at the top edge of the list. */
const topmost = () =>
  page.locator(".longlist").evaluate((list) => {
    const { left, top } = list.getBoundingClientRect();
    return document.elementFromPoint(left + 100, top + 10)!.textContent;
  });

test("a virtualized list shows a thousand devices below their rooms, and renders only a few of them", async () => {
  await scroll(1e6);
  await button(page, "灯1000").waitFor();
  await expect.poll(topmost).toBe("房间40");
  expect(await page.locator(".longlist .row").count()).toBeLessThan(50);
  await scroll(2200);
  await expect.poll(topmost).toBe("房间2");
  // The heading keeps its position.
  await press(page, "房间2");
  await button(page, "灯51").waitFor();
  await expect.poll(topmost).toBe("房间2");
  expect(await button(page, "灯50").count()).toBe(0);
});

test("a device that was moved to another room is listed there, and a collapsed room stays collapsed", async () => {
  await press(page, "灯51");
  await page.getByRole("button", { name: "所属房间" }).click();
  await press(page, "房间1");
  await press(page, "保存");
  await waitForText(page, "更改房间成功");
  await page.goBack();
  await scroll(1500);
  const lines = async () => (await page.locator(".longlist button").allTextContents()).join();
  await expect.poll(lines).toContain("灯25,灯51,房间2,房间3,灯52");
});

test("the keyboard focus continues from its row, even if the row was scrolled out of view", async () => {
  const focused = () => page.evaluate(() => document.activeElement!.textContent);
  await scroll(0);
  await button(page, "灯2").focus();
  await scroll(20_000);
  await expect.poll(topmost).toBe("房间15");
  await page.keyboard.press("Tab");
  expect(await focused()).toBe("灯3");
  await button(page, "灯3").click({ trial: true });
});
