import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "#app/base/records";
import { testHome } from "./testHome";
import { createLampLinkage, press, scrollTo, type, waitForText } from "./userActions";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
  await press(page, "我的");
  await page.getByText("设备管理").click();
});

const open = (name: string) => page.getByRole("button", { name, exact: true }).click();
/** Uses the title bar: if the app refills the browser's history in between, a second `goBack` closes all pages. */
async function closeTwoPages(): Promise<void> {
  for (let pages = 0; pages < 2; pages++) await press(page, "返回");
}
const key = (name: string) => page.locator(".wall .plate").getByRole("button", { name, exact: true });

test("a free key of an LCD panel can be assigned to a lamp, and switches it", async () => {
  await open("液晶面板");
  await key("会客").click();
  await page.getByRole("button", { name: /^开关设置/ }).click();
  await press(page, "落地灯");
  await press(page, "完成");
  await waitForText(page, "更改成功");
  const before = await home.isOn("客厅落地灯");
  await home.control("press", { device: "客厅液晶面板", key: 4 });
  await expect.poll(() => home.isOn("客厅落地灯")).toBe(!before);
  await closeTwoPages();
});

test("Escape leaves the message field of a panel without closing the page", async () => {
  await open("液晶面板");
  await press(page, "发送消息");
  await type(page, "发送消息", "晚饭好了");
  await page.keyboard.press("Escape");
  expect(await page.getByRole("textbox", { name: "发送消息" }).inputValue()).toBe("晚饭好了");
  await closeTwoPages();
});

test("a scene can be copied to a key of an LCD panel, and the key runs it", async () => {
  await open("液晶面板");
  await key("离家").click();
  await page.getByRole("button", { name: /^情景模式/ }).click();
  await page.getByRole("button", { name: /^添加 / }).click();
  await page.getByRole("button", { name: /^选择存在的情景模式/ }).click();
  await press(page, "影音");
  await press(page, "保存");
  await press(page, "确定");
  await press(page, "保存");
  await press(page, "保存");
  await home.control("state", { device: "客厅吊灯", on: true });
  await home.control("state", { device: "客厅氛围灯", on: false });
  // The panel receives the change shortly after the tap. The key's previous function doesn't affect this lamp.
  const pressed = async () => {
    await home.control("press", { device: "客厅液晶面板", key: 2 });
    return home.isOn("客厅氛围灯");
  };
  await expect.poll(pressed).toBe(true);
  expect(await home.isOn("客厅吊灯")).toBe(false);
  await closeTwoPages();
});

test("a key of a touch switch toggles the chandelier after the switch was saved", async () => {
  await open("触摸开关");
  await key("上报平台").click();
  await page.getByRole("button", { name: /^单个设备/ }).click();
  await press(page, "吊灯");
  await press(page, "完成");
  await key("吊灯").waitFor();
  await press(page, "保存");
  await waitForText(page, "保存成功");
  const before = await home.isOn("客厅吊灯");
  await home.control("press", { device: "客厅触摸开关", key: 2 });
  await expect.poll(() => home.isOn("客厅吊灯")).toBe(!before);
});

test("a key of the multifunction panel has its own scene, and another key triggers a linkage", async () => {
  await open("多功能面板");
  await press(page, "屏幕配置");
  await key("未配置").first().click();
  await page.getByRole("button", { name: /^情景模式/ }).click();
  await type(page, "请输入名称", "阅读");
  await page.getByRole("button", { name: /^添加 / }).click();
  await press(page, "氛围灯");
  await press(page, "保存");
  await page.getByRole("group", { name: "氛围灯" }).getByRole("button", { name: "关" }).click();
  await press(page, "保存");
  await page.getByRole("button", { name: /^上报平台/ }).waitFor();
  await page.goBack();
  await key("阅读").waitFor();
  await home.control("press", { device: "客厅多功能面板", key: 2 });
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(false);

  await closeTwoPages();
  await createLampLinkage(page, "晚安键", "多功能面板", key("晚安"));
  await home.control("press", { device: "客厅多功能面板", key: 1 });
  await expect.poll(() => home.isOn("客厅氛围灯")).toBe(true);
});

test("a key's scene keeps its air conditioner when a lamp is added, and the key switches both", async () => {
  await home.control("house", { show: true });
  await page.reload();
  await press(page, "我的");
  await page.getByText("设备管理").click();
  await scrollTo(page, "液晶情景面板", "智能网关");
  await open("液晶情景面板");
  await key("会客").first().click();
  const add = async (type: string, name: string) => {
    await page.getByRole("button", { name: /^情景模式/ }).click();
    await page.getByRole("button", { name: /^添加 / }).click();
    await press(page, "全部类型");
    await page.getByRole("option", { name: type, exact: true }).click();
    await press(page, name);
    await press(page, "保存");
    await press(page, "保存");
    await page.getByRole("button", { name: /^开关设置/ }).waitFor();
  };
  await add("空调", "餐厅空调");
  await add("照明", "灯光");

  const units = async () =>
    ((await home.control("state", { device: "空调暖通多联机网关" })) as Fields)["function"]["slave_status"];
  await home.control("state", { device: "照明灯光", on: false });
  expect((await units())[1].slave_switch).toBe(false);
  await home.control("press", { device: "面板液晶情景面板", key: 4 });
  await expect.poll(async () => (await units())[1].slave_switch).toBe(true);
  expect(await home.isOn("照明灯光")).toBe(true);
});
