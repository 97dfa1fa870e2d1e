import { afterAll, beforeAll, expect, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
beforeAll(async () => {
  home = await TestHome.open();
});
afterAll(() => home.close());

const HINT = "再按一次退出应用";

test("the back key closes one screen after the other, and leaves the app only when pressed twice", async () => {
  const page = await home.phone();
  const screens = page.locator(".screen");
  await page.getByText("账号登录/注册").click();
  await page.getByText("用户名注册").click();
  await page.reload();
  await page.getByText("账号登录/注册").click();
  await page.getByText("用户名注册").click();
  await expect.poll(() => screens.count()).toBe(2);

  await page.goBack();
  await expect.poll(() => screens.count()).toBe(1);
  expect(await page.getByText(HINT).count()).toBe(0);

  await page.goBack();
  await page.getByText(HINT).waitFor();
  await page.waitForTimeout(2100);
  await page.goBack();
  await page.getByText(HINT).waitFor();
  await page.goBack();
  await page.waitForURL("about:blank");
});
