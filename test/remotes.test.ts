import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import type { Fields } from "../src/app/base/records";
import { button, press, says } from "./steps";
import { testHome } from "./testHome";

const home = testHome();
let page: Page;
beforeAll(async () => {
  await home.control("house", { show: true });
  page = await home.loggedInPhone();
  await press(page, "红外影音");
});

const stateOf = async (appliance: string) => ((await home.control("appliances")) as Record<string, Fields>)[appliance]!;
const isOn = async (appliance = "电视") => (await stateOf(appliance))["acPower"] === 0;

test("a television's power key is taught from its old remote, and switches it", async () => {
  await press(page, "卧室电视，点击进入");
  await button(page, "开/关").click({ delay: 700 });
  await press(page, "确定");
  // Again and again, as people do: nobody sees when the transponder begins to listen.
  const isTaught = async () => {
    await home.control("remote", { appliance: "电视", key: "开/关" });
    return page.getByText("学习成功").isVisible();
  };
  await expect.poll(isTaught, { interval: 200 }).toBe(true);
  // The television has seen its old remote, too.
  const wasOn = await isOn();
  await press(page, "开/关");
  await says(page, "控制信息发送成功");
  expect(await isOn()).toBe(!wasOn);
});

test("code sets are tried until the air conditioner obeys, and then it cools", async () => {
  await home.control("house");
  await page.reload();
  await press(page, "次卧");
  await press(page, "空调，点击进入");
  await press(page, "海岚");
  for (;;) {
    await press(page, "开关");
    await says(page, "发送成功");
    if (await isOn("空调")) break;
    await page.getByRole("button", { name: /^换一个/ }).click();
  }
  await press(page, "能匹配");
  await press(page, "空调，点击进入");
  await press(page, "确定");
  await expect.poll(() => stateOf("空调")).toMatchObject({ acPower: 0, acMode: 0, acTemp: 4 });
});
