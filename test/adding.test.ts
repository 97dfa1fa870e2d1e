import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { codeOf, newDevices } from "../src/demo/house/newDevices";
import { createQrCodeFilm, filmArguments } from "./film";
import { testHome } from "./testHome";
import { press, type, waitForText } from "./userActions";

const home = testHome({}, undefined, filmArguments(await createQrCodeFilm(codeOf(newDevices.dimingLamp))));
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone();
});

/** Toggles a device in the lounge, and checks that the device itself has changed. */
async function obeys(name: string, deviceKey: string, turn = () => press(page, `${name} 开关`)): Promise<void> {
  await press(page, "客厅");
  const before = await home.isOn(deviceKey);
  await turn();
  await expect.poll(() => home.isOn(deviceKey)).toBe(!before);
}

async function openAdding(): Promise<void> {
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加设备" }).click();
}

test("a dimmer can be added by holding its code in front of the camera, and can be switched then", async () => {
  await openAdding();
  await press(page, "扫一扫");
  await expect.poll(() => page.getByRole("textbox", { name: "名称：" }).inputValue()).not.toBe("");
  await type(page, "名称：", "新吊灯");
  await press(page, "添加");
  await waitForText(page, "添加设备成功");
  // Back on the page where adding started, because the form has replaced the scanner.
  await waitForText(page, "手动添加");
  await page.goBack();
  await obeys("新吊灯", newDevices.dimingLamp.deviceKey);
});

test("a gateway can be added by typing its code, and connected to the network", async () => {
  const { sn, deviceKey } = newDevices.gateway;
  await openAdding();
  await press(page, "手动添加");
  await page.getByRole("button", { name: /^使用SN、DK添加设备/ }).click();
  const [label, field] = [page.getByText("SN：", { exact: true }), page.getByRole("textbox", { name: "SN：" })];
  const [left, right] = [await label.boundingBox(), await field.boundingBox()];
  expect(left!.x + left!.width, "the label is next to its field").toBeLessThan(right!.x);
  expect(await label.evaluate((text) => text.scrollWidth - text.clientWidth), "and isn't cut off").toBe(0);
  await type(page, "SN：", sn);
  await type(page, "DK：", deviceKey);
  await press(page, "确定");
  await expect.poll(() => page.getByRole("textbox", { name: "名称：" }).inputValue()).not.toBe("");
  await type(page, "名称：", "阁楼网关");
  await press(page, "添加");
  await page.getByText("网关接通电源").waitFor();
  await press(page, "添加");
  await waitForText(page, "添加成功");
  await page.goBack();
});

test("a socket is found by its hotspot, joins the home's Wi-Fi and can be switched", async () => {
  await openAdding();
  await press(page, "手动添加");
  await page.getByRole("button", { name: "按类型添加设备" }).click();
  await press(page, "WiFi智能插座");
  await press(page, "我已经了解该设备使用方法");
  await press(page, "下一步");
  await type(page, "名称：", "阳台插座");
  await press(page, "添加");
  await press(page, "下一步");
  await type(page, "WIFI名称", "湖畔");
  await type(page, "WIFI密码", "12345678");
  await press(page, "连接");
  await waitForText(page, "添加设备成功，设备正在联网中");
  await obeys("阳台插座", newDevices.socketWiFi10A.deviceKey, async () => {
    await page.getByRole("button", { name: /^阳台插座，(?!离线)/ }).click();
    await page.getByRole("switch", { name: "设备开关" }).click();
  });
  await page.goBack();
});

test("a new lamp can replace a broken one, and keeps its name and room", async () => {
  const { aid, password, deviceKey } = newDevices.switchControl;
  await page.getByRole("button", { name: /^落地灯，/ }).click({ delay: 600 });
  await press(page, "替换");
  await press(page, "手动添加");
  await page.getByRole("button", { name: /^使用A、P添加设备/ }).click();
  await type(page, "A：", aid!);
  await type(page, "P：", password!);
  await press(page, "确定");
  await page.getByRole("button", { name: /^设备类型：/ }).click();
  await press(page, "灯光");
  await press(page, "添加");
  await waitForText(page, "后台正在替换");
  await page.waitForTimeout(3000);
  await page.goBack();
  await obeys("落地灯", deviceKey);
});
