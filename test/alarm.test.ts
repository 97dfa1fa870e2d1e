import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

test("a smoke alarm is shown on the device's open page and in its log", async () => {
  const smoke = { device: "厨房烟雾报警器" };
  await home.control("state", { device: "厨房燃气报警器", function: { alarm: "mild" } });
  const card = page.getByRole("button", { name: "烟雾报警器，在线" });
  await card.click();
  await waitForText(page, "设备正常");
  await home.control("state", { ...smoke, function: { trig: true } });
  await waitForText(page, "设备异常");
  await page.getByRole("dialog").getByText("烟雾告警").waitFor();

  await press(page, "设备日志");
  await page.locator(".alarm", { hasText: "厨房烟雾报警器：烟雾告警" }).waitFor();
  // The log of one device, which can't be cleared here.
  expect([await page.locator(".alarm").count(), await button(page, "清空").count()]).toEqual([1, 0]);
  await home.control("state", { ...smoke, function: { trig: false } });
  await page.goBack();
  await card.waitFor();
});
