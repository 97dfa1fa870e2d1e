import type { Locator, Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press, type, typeVoiceCommand, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { show: true });
  page = await home.loggedInPhone({ viewport: { width: 1280, height: 860 }, hasTouch: false, isMobile: false });
});

const isSeen = (goal: Locator) =>
  goal.evaluate((element) => {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint((left + right) / 2, (top + bottom) / 2));
  });

/** Scrolls a list with the mouse wheel until an element in it is visible. */
async function wheelTo(goal: Locator, list: Locator): Promise<void> {
  await list.hover();
  const turn = async () => {
    await page.mouse.wheel(0, 200);
    return isSeen(goal);
  };
  await expect.poll(turn, { interval: 20 }).toBe(true);
}

test("two cards are in a row, and the mouse wheel scrolls to the end of a long list", async () => {
  await press(page, "照明");
  const cards = page.locator(".home .card");
  const [first, second] = [await cards.nth(0).boundingBox(), await cards.nth(1).boundingBox()];
  expect(second!.y).toBe(first!.y);
  const order = page.getByText("排序");
  expect(await isSeen(order)).toBe(false);
  await wheelTo(order, page.locator(".home .cards").first());
});

test("a mouse can change pages by their dots, and scroll the wallpapers with the wheel", async () => {
  await press(page, "红外影音");
  await press(page, "卧室电视，点击进入");
  const five = button(page, "5");
  expect(await isSeen(five)).toBe(false);
  await page.locator(".dots i").last().click();
  await expect.poll(() => isSeen(five)).toBe(true);
  await press(page, "取消");

  await press(page, "样板间");
  const own = button(page, "自定义");
  expect(await isSeen(own)).toBe(false);
  await wheelTo(own, page.locator(".wallpapers"));
  await press(page, "返回");
});

test("another day of a meter can be selected in its calendar", async () => {
  await press(page, "能源");
  await page.getByRole("button", { name: /^导轨电表，/ }).click();
  await page.getByText(/^\d{4}-\d\d-\d\d$/).click();
  await press(page, "上一页");
  await press(page, "15");
  await page.getByText(/^\d{4}-\d\d-15$/).waitFor();

  // The focus moves into the calendar, and then back to the button.
  for (const key of ["Shift+Tab", "Tab", "Enter", "ArrowRight", "Enter"]) await page.keyboard.press(key);
  await page.locator("button:focus", { hasText: /-16$/ }).waitFor();
});

test("a scene can be renamed with the right mouse button and the keyboard, and Escape goes back", async () => {
  // Closes the meter of the previous test.
  await page.keyboard.press("Escape");
  await press(page, "常用");
  await press(page, "全部");
  const scene = button(page, "全开");
  await scene.click({ button: "right" });
  await type(page, "输入名称", "都开");
  // The first press leaves the field, the second one leaves the page.
  await page.keyboard.press("Escape");
  await page.keyboard.press("Escape");
  const question = page.getByRole("alertdialog");
  await question.waitFor();
  // The dialog ignores Enter at first, so that no user dismisses it unread.
  const confirm = async () => {
    await page.keyboard.press("Enter");
    return question.count();
  };
  await expect.poll(confirm, { interval: 300 }).toBe(0);
  await button(page, "都开").waitFor();
  await page.keyboard.press("Escape");
  await button(page, "我家").waitFor();
  // The last screen can't be closed.
  await page.keyboard.press("Escape");
  expect(await page.getByText("再按一次退出应用").count()).toBe(0);
});

test("Escape cancels dragging, and the page stays open", async () => {
  await press(page, "房间管理");
  await press(page, "排序");
  const { x, y } = (await page.locator(".dragged").first().boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + 20, y + 90, { steps: 5 });
  await page.locator(".lifted").waitFor();
  await page.keyboard.press("Escape");
  await page.locator(".lifted").waitFor({ state: "detached" });
  await page.mouse.up();
  // The drag library ignores clicks for 50 ms after a drag. The next test is faster than any user.
  await page.waitForTimeout(100);
  expect(await button(page, "完成").count()).toBe(1);
  for (const _ of ["order", "rooms"]) await page.keyboard.press("Escape");
});

test("voice commands can be typed one after the other", async () => {
  await press(page, "语音控制");
  await typeVoiceCommand(page, "有哪些情景");
  await waitForText(page, "有哪些情景");
  await page.keyboard.type("有哪些防区");
  await page.keyboard.press("Enter");
  await waitForText(page, "有哪些防区");
});
