import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { button, press, type, waitForText } from "./userActions";

const home = testHome();

/** Selects the first entry with this name in the picker. */
const choose = (page: Page, name: string) => button(page, name).first().click();

async function turnTo(page: Page, name: string, text: string, key = "ArrowUp") {
  const wheel = page.getByRole("spinbutton", { name });
  while ((await wheel.getAttribute("aria-valuetext")) !== text) await wheel.press(key);
}

/** Returns the states that the scene sets. */
async function houseNow() {
  const names = ["客厅吊灯", "客厅窗帘", "卫生间温控器"];
  const states = (await Promise.all(names.map((device) => home.control("state", { device })))) as Fields[];
  const [lamp, curtain, heating] = states.map((state) => state["function"]);
  const zones = (await home.control("zones")) as Fields[];
  return {
    light: lamp.switch_ch1 && lamp.diming,
    opening: curtain.current_percent,
    heats: heating.power_on && heating.temperature,
    zone: zones.find(({ alias }) => alias === "客厅")?.["state"],
  };
}
const EXPECTED = { light: 40, opening: 0, heats: 24, zone: "enable" };

test("a new scene runs after a tap, and automatically on a weekday's morning", async () => {
  const page = await home.loggedInPhone();
  await press(page, "全部");
  await press(page, "添加");
  await type(page, "输入名称", "早安");

  await press(page, "添加设备");
  await choose(page, "客厅");
  await choose(page, "吊灯");
  await choose(page, "窗帘");
  await press(page, "全部房间");
  await page.getByRole("option", { name: "卫生间" }).click();
  await choose(page, "温控器");
  await press(page, "保存");

  await page.getByRole("button", { name: /^吊灯/ }).click();
  for (let light = 100; light > 40; light -= 10) await page.getByRole("slider").press("PageDown");
  await press(page, "确定");
  await waitForText(page, "开 亮度40%");
  await page.getByRole("group", { name: "窗帘" }).getByRole("button", { name: "关" }).click();
  await page.getByRole("button", { name: /^温控器/ }).click();
  await turnTo(page, "温度", "24℃", "ArrowDown");
  await press(page, "确定");

  await press(page, "定时");
  await press(page, "添加");
  await page.getByRole("button", { name: /^重复/ }).click();
  await press(page, "工作日");
  await page.mouse.click(20, 20);
  await page.getByRole("button", { name: /^开启/ }).click();
  await turnTo(page, "时", "07");
  await turnTo(page, "分", "30");
  await page.mouse.click(20, 20);
  await press(page, "完成");
  await waitForText(page, "07:30");
  await press(page, "保存");
  await press(page, "保存");

  await page.locator(".allscenes").getByRole("button", { name: "早安" }).tap();
  await waitForText(page, "执行成功");
  await expect.poll(houseNow, { timeout: 20_000 }).toEqual(EXPECTED);

  // Closes the phone, and resets the house to its state at night.
  await page.close();
  await home.control("state", { device: "客厅吊灯", on: false });
  await home.control("state", { device: "客厅窗帘", function: { current_percent: 100 } });
  await home.control("state", { device: "卫生间温控器", function: { power_on: false } });
  expect(await houseNow()).not.toMatchObject(EXPECTED);
  await home.control("clock", { at: "2027-01-05 07:29:58" });
  await expect.poll(houseNow, { timeout: 20_000 }).toEqual(EXPECTED);
});

test("two phones change different lamps of a scene, and one also renames it: all changes survive", async () => {
  const [mine, theirs] = await Promise.all([home.loggedInPhone(), home.loggedInPhone()]);
  const scene = (page: Page, name: string) => page.locator(".allscenes").getByRole("button", { name });
  const action = (page: Page, lamp: string, name: string) =>
    page.getByRole("group", { name: lamp }).getByRole("button", { name });
  for (const page of [mine, theirs]) {
    await press(page, "全部");
    await scene(page, "影音").click({ delay: 600 });
    await action(page, "氛围灯", "关").waitFor();
  }
  await type(theirs, "输入名称", "电影");
  await action(theirs, "吊灯", "开").click();
  await press(theirs, "保存");
  await home.copied(mine, "电影");
  await action(mine, "氛围灯", "关").click();
  await press(mine, "保存");

  await home.control("state", { device: "客厅氛围灯", on: true });
  await home.control("state", { device: "客厅吊灯", on: false });
  await scene(mine, "电影").tap();
  await waitForText(mine, "执行成功");
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(false);
  await expect.poll(() => home.isOn("客厅吊灯")).toBe(true);
});
