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

const isOn = async () => ((await home.control("appliances")) as Record<string, Fields>)["电视"]!["acPower"] === 0;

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
