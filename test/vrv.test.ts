import { beforeAll, expect, test } from "vitest";
import { button, press, says, type } from "./steps";
import { testHome } from "./testHome";

const home = testHome();
beforeAll(async () => {
  await home.control("house", { show: true });
});

test("an indoor unit is set, its master gets another one, and that one obeys too", async () => {
  const page = await home.loggedInPhone();
  await press(page, "空调暖通");
  await press(page, "餐厅空调，制冷，低速，26℃");
  await press(page, "上升");
  await button(page, "餐厅空调，制冷，低速，27℃").waitFor();
  // The report names only the unit that has changed.
  await button(page, "客厅空调，制冷，中速，25℃").waitFor();

  await press(page, "更多");
  await press(page, "点击添加关联设备");
  await type(page, "网关地址:", "1");
  await page.getByRole("textbox", { name: /^采集间隔/ }).fill("20");
  await press(page, "确定");
  await says(page, "设置成功");
  await press(page, "点击添加关联设备");
  await type(page, "内机号:", "7");
  await type(page, "外机号:", "1");
  await page.getByRole("textbox", { name: /^名 +称/ }).fill("阁楼空调");
  await press(page, "确定");
  await says(page, "添加成功");
  await page.getByRole("textbox", { name: "名称" }).last().fill("书房空调机");
  await press(page, "保存");
  await says(page, "保存成功");

  await press(page, "书房空调机，关");
  await press(page, "开关");
  await button(page, "书房空调机，通风，低速，25℃").waitFor();
  const { function: state } = (await home.control("state", { device: "空调暖通多联机网关" })) as { function: unknown };
  expect(state).toMatchObject({ slave_status: { length: 4, 3: { slave_addr: 7, slave_switch: true } } });
});
