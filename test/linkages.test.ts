import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

const home = testHome();

const row = (page: Page, name: string) => page.locator(".item .what:visible", { hasText: name }).first();
const someoneIsIn = (people: boolean) => home.control("state", { device: "客厅人体感应器", function: { people } });
const light = async () => {
  const state = (await home.control("state", { device: "客厅吊灯" })) as Fields;
  return state["function"].switch_ch1 ? state["function"].diming : 0;
};

test("a linkage switches a lamp on for a short time when someone comes home in the evening, and the card shows it", async () => {
  await someoneIsIn(false);
  await home.control("state", { device: "客厅吊灯", on: false });
  const page = await home.loggedInPhone();
  await press(page, "联动");
  await press(page, "添加");
  await type(page, "名称", "晚归");

  await press(page, "有效时间");
  await press(page, "添加 设置执行时间段");
  await page.getByRole("button", { name: /00:00$/ }).click();
  for (let hour = 0; hour < 18; hour++) await page.getByRole("spinbutton", { name: "时" }).press("ArrowUp");
  await page.mouse.click(20, 20);
  await press(page, "保存");

  await press(page, "所有条件");
  await press(page, "检测到有人时");
  await row(page, "人体感应器").click();
  await press(page, "有人");
  await press(page, "确定");
  await press(page, "保存");

  await press(page, "点击添加结果");
  await row(page, "吊灯").click();
  await press(page, "开");
  for (let percent = 100; percent > 40; percent -= 10) await page.getByRole("slider").press("PageDown");
  await press(page, "保存");
  await press(page, "保存");
  await press(page, "添加分组");
  await page.getByRole("button", { name: /^延时/ }).click();
  await type(page, "秒", "5");
  await press(page, "保存");
  await row(page, "吊灯").click();
  await press(page, "关");
  await press(page, "保存");
  await press(page, "保存");
  await waitForText(page, "5s后执行");
  await press(page, "保存");
  await waitForText(page, "晚归");

  // During the day nothing happens.
  await someoneIsIn(true);
  await someoneIsIn(false);
  expect(await light()).toBe(0);
  await home.control("clock", { at: "2027-01-04 18:30:00" });
  await press(page, "我家");
  await someoneIsIn(true);
  for (const state of ["开，亮度40%", "关，亮度0%"]) {
    await page.getByRole("button", { name: `客厅，吊灯，${state}`, exact: true }).waitFor();
  }
});

test("a linkage in the old format can be opened, changed and saved, and then runs", async () => {
  const page = await home.loggedInPhone();
  await press(page, "联动");
  await press(page, "夜间亮灯");
  await page.getByRole("group", { name: "人体感应器" }).last().getByRole("button", { name: "有人" }).click();
  await press(page, "保存");
  await page.getByRole("switch", { name: "夜间亮灯" }).click();
  await waitForText(page, "成功");

  const isLit = () => home.isOn("卫生间镜前灯");
  const people = (device: string) => home.control("state", { device, function: { people: true } });
  await someoneIsIn(false);
  await people("卫生间人体感应器");
  expect(await isLit()).toBeFalsy();
  await someoneIsIn(true);
  await expect.poll(isLit).toBe(true);
});
