import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
  await page.getByRole("button", { name: "客厅", exact: true }).tap();
});

const card = (name: string) => page.getByRole("button", { name: new RegExp(`^${name}，`) });

test("a lamp can be renamed, removed from the favorites, and deleted", async () => {
  await card("吊灯").click({ delay: 600 });
  await press(page, "重命名");
  await page.getByRole("textbox", { name: "重命名" }).fill("水晶灯");
  await press(page, "确定");
  await waitForText(page, "更改名称成功");
  await waitForText(page, "水晶灯");
  await page.getByRole("switch", { name: "设为常用" }).tap();
  await page.goBack();
  await card("水晶灯").waitFor();
  await page.getByRole("button", { name: "常用" }).tap();
  await expect.poll(() => card("水晶灯").count()).toBe(0);

  await page.getByRole("button", { name: "客厅", exact: true }).tap();
  await card("水晶灯").click({ delay: 600 });
  await press(page, "删除");
  await press(page, "确定");
  await waitForText(page, "删除成功");
  await card("沙发灯").waitFor();
  expect(await card("水晶灯").count()).toBe(0);
});

test("the dimming time of a lamp is saved on the device itself", async () => {
  await home.control("house", { show: true });
  await page.reload();
  await page.getByRole("button", { name: "照明", exact: true }).tap();
  await page.getByRole("button", { name: /^渐变调光 1，/ }).click({ delay: 600 });
  await page.getByRole("button", { name: /^名称：/ }).tap();
  await press(page, "设置");
  await page.getByRole("textbox", { name: "第二路" }).fill("8");
  await press(page, "确定");
  await waitForText(page, "设置成功");
  const state = await home.control("state", { device: "照明渐变调光执行器" });
  expect(state).toMatchObject({ configuration: { diming_delay_time_ch1: 5, diming_delay_time_ch2: 8 } });
});
