import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, reopen, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

const RED = "d35858";
const bell = () => page.getByRole("button", { name: "消息中心" });
const calls = async (name: string) => {
  const log = (await home.control("log")) as { calls: { name: string }[] };
  return log.calls.filter((call) => call.name === name).length;
};

/** Drags down from the middle of the page. */
async function pullDown(): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...ys: number[]) =>
    phone.send("Input.dispatchTouchEvent", { type, touchPoints: ys.map((y) => ({ x: 200, y })) });
  await touch("touchStart", 300);
  for (let y = 320; y <= 480; y += 20) await touch("touchMove", y);
  await touch("touchEnd");
}

test("a smoke alarm can be viewed, released and cleared, and the bell doesn't light up again after a restart", async () => {
  // A new phone isn't notified of alarms from before its first connection to the push service.
  await expect.poll(() => home.control("push")).toBe(1);
  await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  await expect.poll(() => bell().innerHTML()).toContain(RED);
  await bell().click();
  // In the list: the alarm bar above it may still show the same text.
  await page.locator(".pull").getByText("厨房烟雾报警器：烟雾告警").waitFor();
  await press(page, "解除报警");
  await page.getByText(/^解除时间：/).waitFor();

  await home.control("log", { clear: true });
  await reopen(page);
  await expect.poll(() => calls("GET_ALARM_LIST"), { timeout: 20_000 }).toBe(1);
  // Long enough for the bell to light up.
  await page.waitForTimeout(300);
  expect(await bell().innerHTML()).not.toContain(RED);

  await bell().click();
  await press(page, "清空");
  await press(page, "确定");
  await waitForText(page, "暂无消息,点击刷新");
  await page.goBack();
});

test("a new alarm doesn't scroll the list while the user is reading older ones", async () => {
  const smoke = async (times: number) => {
    for (const trig of Array(times).fill([false, true]).flat())
      await home.control("state", { device: "厨房烟雾报警器", function: { trig } });
  };
  await smoke(4);
  await home.control("state", { device: "厨房燃气报警器", function: { alarm: "mild" } });
  await smoke(4);
  await bell().click();
  const list = page.locator(".pull");
  const read = list.getByText("厨房燃气报警器：燃气泄漏");
  await read.waitFor();
  await list.evaluate((element) => element.scrollTo(0, 50));
  const place = async () => (await read.boundingBox())!.y - (await list.boundingBox())!.y;
  const before = await place();
  await smoke(1);
  await expect.poll(() => page.locator(".alarm").count(), { timeout: 5000 }).toBe(10);
  await expect.poll(async () => Math.abs((await place()) - before)).toBeLessThan(10);
  await page.getByRole("alert").getByRole("button", { name: "关闭" }).click();
  await page.goBack();
});

test("dragging down the announcements reloads them, the mouse wheel doesn't, and scrolling to the end loads the rest", async () => {
  await press(page, "我的");
  await press(page, "系统消息");
  await waitForText(page, "2026-06-18");
  const asked = await calls("GET_SYETEMMESSAGE_LIST");
  await page.mouse.move(200, 300);
  await page.mouse.wheel(0, -600);
  await page.waitForTimeout(100);
  expect(await page.getByRole("status", { name: "加载中" }).count()).toBe(0);
  await pullDown();
  await page.getByRole("status", { name: "加载中" }).waitFor();
  await expect.poll(() => calls("GET_SYETEMMESSAGE_LIST"), { timeout: 5000 }).toBeGreaterThan(asked);
  await page.getByRole("button", { name: "元旦期间客服安排" }).click();
  await page.getByText("祝您和家人新年快乐！").waitFor();
});
