import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { EZVIZ_MARK } from "#app/catalogue/adding/deviceCode";
import { filmArguments, filmOf } from "./film";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

/** A new camera that is in no network yet. */
const CODE = [`http://qr.${EZVIZ_MARK}example`, "C60000001", "QWERTY", "CS-C6HN-1C2WFR"].join("\r");

const home = testHome({}, undefined, filmArguments(await filmOf(CODE)));
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

test("a new camera is scanned, led into the Wi-Fi, and stands in its room", async () => {
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加设备" }).click();
  await press(page, "扫一扫");
  await waitForText(page, "C60000001");
  await type(page, "名称：", "车库摄像头");
  await press(page, "添加");

  await type(page, "WIFI名称", "湖畔");
  await type(page, "WIFI密码", "12345678");
  await press(page, "连接");
  const steps = page.getByRole("group", { name: /\/3$/ });
  const done = page.getByRole("button", { name: "已完成上述操作，配置WiFi" });
  await expect.poll(() => steps.count()).toBe(3);
  expect(await done.count()).toBe(0);
  await steps.last().scrollIntoViewIfNeeded();
  await done.click();

  // Back to where it began: the form and the guide have closed.
  await waitForText(page, "添加设备成功");
  await waitForText(page, "手动添加");
  await page.goBack();
  await press(page, "客厅");
  await page.getByRole("button", { name: /^车库摄像头/ }).waitFor();
});
