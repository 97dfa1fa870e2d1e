import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { button, press, type, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { show: true });
  page = await home.loggedInPhone();
  await press(page, "空调暖通");
});

const stateOf = (device: string) => home.control("state", { device: `空调暖通${device}` }) as Promise<Fields>;

test("a thermostat can be set one degree higher, and heats the room", async () => {
  await page.getByRole("button", { name: /^联网温控器，/ }).tap();
  await press(page, "上升");
  await page.locator(".large", { hasText: "25℃" }).waitFor();
  await press(page, "模式");
  await press(page, "制热");
  await waitForText(page, "制热");
  expect((await stateOf("联网温控器"))["function"]).toMatchObject({ temperature: 25, model: "heat" });
  // The room gets warmer, and the page shows it.
  await waitForText(page, "24.5℃");

  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(() => page.locator("html").getAttribute("style")).toMatch(/--h: ?390px/);
  const { height } = (await button(page, "上升").boundingBox())!;
  expect(height, "in landscape, the buttons are large enough for a finger").toBeGreaterThanOrEqual(44);
  await page.setViewportSize({ width: 390, height: 844 });
  await press(page, "取消");
});

test("a period can be added to a weekly program, and switches the heating", async () => {
  await page.getByRole("button", { name: /^联网温控器B，/ }).tap();
  await press(page, "设置");
  await press(page, "添加时段");
  await page.getByRole("button", { name: /^结束/ }).tap();
  await page.getByRole("spinbutton", { name: "时" }).press("PageUp");
  await press(page, "完成");
  await waitForText(page, "00:00 -- 05:00");
  await press(page, "完成");
  await waitForText(page, "保存成功");
  const { configuration } = await stateOf("联网温控器B");
  expect(configuration["time_control_set"]).toMatchObject({ SUN: "", MON: expect.stringMatching(/;0000,0500,1,20$/) });
  // The last second of a Sunday.
  await home.control("clock", { at: "2027-01-03 23:59:59" });
  await expect
    .poll(() => stateOf("联网温控器B"), { timeout: 5000 })
    .toMatchObject({ function: { power_on: true, temperature: 20 } });
});

test("an indoor unit can be set, and another one can be added to its master and switched", async () => {
  await press(page, "餐厅空调，关，制冷，低速，26℃");
  await press(page, "上升");
  await button(page, "餐厅空调，关，制冷，低速，27℃").waitFor();
  // The report contains only the unit that has changed.
  await button(page, "客厅空调，制冷，中速，25℃").waitFor();

  await press(page, "更多");
  await press(page, "点击添加关联设备");
  await type(page, "内机号:", "7");
  await type(page, "外机号:", "1");
  await page.getByRole("textbox", { name: /^名 +称/ }).fill("阁楼空调");
  await press(page, "确定");
  await waitForText(page, "添加成功");
  await page.getByRole("textbox", { name: "名称" }).last().fill("书房空调机");
  await press(page, "保存");
  await waitForText(page, "保存成功");

  await press(page, "书房空调机，关");
  await press(page, "开关");
  await button(page, "书房空调机，通风，低速，25℃").waitFor();
  const { function: state } = await stateOf("多联机网关");
  expect(state["slave_status"].at(-1)).toMatchObject({ slave_addr: 7, slave_switch: true });
});
