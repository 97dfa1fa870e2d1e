import type { Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
let page: Page;

beforeAll(async () => {
  home = await TestHome.open();
  page = await home.phone();
  await home.logIn(page);
});
afterAll(() => home.close());
beforeEach(() => home.control("calm"));

const card = (label: string) => page.getByRole("button", { name: label });

test("a tap on a switch's card turns it over", async () => {
  await card("沙发灯，开").tap();
  await card("沙发灯，关").tap();
  await card("沙发灯，开").waitFor();
});

test("the sheet of a dimmer and its card follow the lamp", async () => {
  await card("吊灯，开，亮度80%").tap();
  const sheet = page.getByRole("dialog", { name: "吊灯" });
  await sheet.getByRole("button", { name: "关灯" }).tap();
  await home.control("state", { device: "客厅吊灯", function: { switch_ch1: true, diming: 30 } });
  await sheet.getByText("30%").waitFor();
  await page.goBack();
  await sheet.waitFor({ state: "detached" });
  await card("吊灯，开，亮度30%").waitFor();
});

test("what goes wrong is said, and the card keeps the lamp's state", async () => {
  await home.control("silence", { device: "客厅吊灯" });
  await card("开关吊灯").tap();
  await page.getByText("超时，请重试").waitFor();
  await home.control("offline", { device: "客厅吊灯" });
  await card("吊灯，离线").tap();
  await page.getByText('"一楼网关" 不在线').waitFor();
  await home.control("offline", { device: "客厅吊灯", offline: false });
  await card("吊灯，开，亮度30%").waitFor();
});

test("a scene runs from its tile", async () => {
  await page.getByRole("button", { name: "离家" }).tap();
  await page.getByText("执行成功").waitFor();
  await card("吊灯，关").waitFor();
  await page.getByRole("button", { name: "客厅", exact: true }).tap();
  const names = page.locator(".card b");
  expect((await names.allTextContents()).slice(0, 3)).toEqual(["吊灯", "沙发灯", "氛围灯"]);
});
