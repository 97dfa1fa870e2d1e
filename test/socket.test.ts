import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
  await page.getByRole("button", { name: "书房", exact: true }).tap();
  await page.getByRole("button", { name: /^插座，/ }).tap();
});

/** Selects the chart of a period and taps its first or last point. */
async function read(period: "日" | "月", end: "first" | "last"): Promise<{ date: string; used: number }> {
  await page.getByRole("tab", { name: period }).tap();
  const chart = page.getByRole("img", { name: "用电量" });
  await chart.locator("svg").waitFor();
  const { width } = (await chart.boundingBox())!;
  await chart.tap({ position: { x: end === "first" ? 21 : width - 21, y: 100 } });
  const text = await chart.getByText(/用电量：/).textContent();
  const [, date = "", used] = /^(\S+).*用电量：([\d.]+)kW·h$/.exec(text!)!;
  return { date, used: Number(used) };
}

/** Returns the date of the day this many days ago, in local time. */
function dayBefore(days: number): string {
  const day = new Date();
  day.setDate(day.getDate() - days);
  return [day.getFullYear(), day.getMonth() + 1, day.getDate()].map((part) => String(part).padStart(2, "0")).join("-");
}

test("the electricity used by a socket can be read for a day, for a month, and for another period", async () => {
  const yesterday = await read("日", "last");
  expect(yesterday).toEqual({ date: dayBefore(1), used: expect.any(Number) });
  const month = await read("月", "last");
  expect(month.date).toMatch(/^\d{4}-\d\d-01$/);
  expect(month.used).toBeGreaterThan(yesterday.used);

  expect((await read("日", "first")).date).toBe(dayBefore(30));
  await press(page, `开始时间 ${dayBefore(30)} 00:00`);
  const sheet = page.getByRole("dialog", { name: "开始时间" });
  await sheet.getByRole("spinbutton", { name: "年" }).press("ArrowDown");
  await sheet.getByRole("button", { name: "确定" }).tap();
  await press(page, "确定");
  await waitForText(page, "开始与结束时间间隔不得超过1个月");
});

test("a socket that is switched off has no power", async () => {
  const power = page.locator(".figures > div", { hasText: "实时功率" }).locator("b");
  await expect.poll(async () => Number(await power.textContent())).toBeGreaterThan(0);
  await page.getByRole("switch", { name: "设备开关" }).tap();
  await expect.poll(() => power.textContent()).toBe("0.0000");
  await expect
    .poll(() => home.control("state", { device: "书房插座" }))
    .toMatchObject({ function: { switch_ch1: false } });
});
