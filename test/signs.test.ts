import type { Page } from "playwright-core";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});
beforeEach(() => home.control("calm"));

const card = (name: string) => page.locator(".card", { hasText: name });

/** Returns the color of a card's round icon, measured above the symbol. */
const iconColor = (name: string) =>
  card(name)
    .locator(".pic")
    .evaluate(async (picture) => {
      const { opacity, backgroundImage } = getComputedStyle(picture);
      const image = Object.assign(new Image(), { src: /^url\("(.*)"\)$/.exec(backgroundImage)![1] });
      await image.decode();
      const pen = Object.assign(document.createElement("canvas"), { width: 50, height: 50 }).getContext("2d")!;
      pen.globalAlpha = Number(opacity);
      pen.drawImage(image, 0, 0, 50, 50);
      const [red = 0, green = 0, blue = 0, alpha = 0] = pen.getImageData(25, 6, 1, 1).data;
      return { isRed: red > 2 * green && red > 2 * blue, isPale: alpha < 128 };
    });

test("a spinner is shown on a tapped lamp until the lamp replies or fails, and the card keeps the reported state", async () => {
  const spinner = card("沙发灯").locator(".wait");
  await home.control("delay", { device: "客厅沙发灯", ms: 1500 });
  await button(page, "沙发灯 开关").tap();
  await spinner.waitFor();
  expect(await card("沙发灯").locator("i").first().textContent()).toBe("开");
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await spinner.waitFor({ state: "detached" });

  await home.control("refuse", { device: "客厅沙发灯", errorCode: 3 });
  await button(page, "沙发灯 开关").tap();
  await spinner.waitFor();
  await waitForText(page, "设备信息错误，请联系技术支持");
  await spinner.waitFor({ state: "detached" });
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
});

test("a smoke alarm is red, also if its sensor is offline", async () => {
  const smoke = { device: "厨房烟雾报警器" };
  expect(await iconColor("烟雾报警器")).toMatchObject({ isRed: false });
  await home.control("state", { ...smoke, function: { trig: true } });
  await page.getByRole("button", { name: "烟雾报警器，烟雾告警" }).waitFor();
  expect(await iconColor("烟雾报警器")).toMatchObject({ isRed: true });
  await home.control("offline", smoke);
  await page.getByRole("button", { name: "烟雾报警器，烟雾告警，离线" }).waitFor();
  expect(await iconColor("烟雾报警器")).toMatchObject({ isRed: true });
});

test("while the home is stale, all cards except for alarms are pale", async () => {
  const isPale = async (name: string) => (await iconColor(name)).isPale;
  await home.control("state", { device: "厨房烟雾报警器", function: { trig: true } });
  expect(await isPale("吊灯")).toBe(false);
  await home.control("broker", { running: false });
  await expect.poll(() => isPale("吊灯")).toBe(true);
  expect(await isPale("烟雾报警器")).toBe(false);
  await home.control("state", { device: "客厅吊灯", function: { diming: 30 } });
  await home.control("broker", { running: true });
  await expect.poll(() => isPale("吊灯"), { timeout: 15_000 }).toBe(false);
  expect(await card("吊灯").locator("i").first().textContent()).toBe("开|亮度30%");
});
