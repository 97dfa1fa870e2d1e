import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { EZVIZ_MARK } from "#app/base/cameraModels";
import { createQrCodeFilm, filmArguments } from "./film";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

/** QR code of a new camera that isn't in a network yet. */
const CODE = [`http://qr.${EZVIZ_MARK}example`, "C60000001", "QWERTY", "CS-C6HN-1C2WFR"].join("\r");

const home = testHome({}, undefined, filmArguments(await createQrCodeFilm(CODE)));
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

test("a new camera can be added by its QR code, joins the Wi-Fi, and appears in its room", async () => {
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

  // Back on the page where adding started, because the form and the guide have closed.
  await waitForText(page, "添加设备成功");
  await waitForText(page, "手动添加");
  await page.goBack();
  await press(page, "客厅");
  await page.getByRole("button", { name: /^车库摄像头/ }).waitFor();
});
