import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { dragTo } from "./drag";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

const tile = (name: string) => page.locator(".dragged", { has: page.getByText(name, { exact: true }) });
const firstOf = async (list: string, count: number) => (await page.locator(list).allTextContents()).slice(0, count);

test("an order that was changed by dragging is kept after a reload", async () => {
  await press(page, "房间管理");
  await press(page, "排序");
  await dragTo(tile("客厅"), tile("主卧"));
  await press(page, "完成");
  await waitForText(page, "保存成功");
  await page.goBack();

  await button(page, "排序").first().tap();
  await dragTo(tile("回家"), tile("影音"));
  // The alarm moves the page down.
  await dragTo(tile("吊灯"), tile("沙发灯"), async () => {
    await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
    await page.locator(".alarmbar").waitFor();
  });
  // The browser's back button opens the unsaved-changes prompt, and Escape closes it and opens it again.
  const prompt = page.getByRole("alertdialog");
  await page.goBack();
  await prompt.waitFor();
  await page.keyboard.press("Escape");
  await prompt.waitFor({ state: "detached" });
  await page.keyboard.press("Escape");
  await prompt.getByRole("button", { name: "保存", exact: true }).tap();
  await page.getByText("常用排序").waitFor({ state: "detached" });

  await press(page, "餐厅");
  await button(page, "排序").first().tap();
  await dragTo(tile("花园灯"), tile("壁灯"));
  await press(page, "保存");
  await page.locator(".order").waitFor({ state: "detached" });

  await page.reload();
  await home.loggedIn(page);
  expect(await firstOf(".column span.one", 4)).toEqual(["常用", "餐厅", "主卧", "客厅"]);
  expect(await firstOf(".scene", 3)).toEqual(["离家", "影音", "回家"]);
  expect(await firstOf(".card b", 2)).toEqual(["沙发灯", "吊灯"]);
  await press(page, "餐厅");
  expect(await firstOf(".card b", 2)).toEqual(["花园灯", "壁灯"]);
});
