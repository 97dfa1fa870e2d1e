import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, logOut, press, waitForText } from "./userActions";

const home = testHome();

test("without internet, the home can be used through its gateway, until the gateway loses power", async () => {
  const page = await home.phone();
  await home.logIn(page);
  await home.copied(page, "沙发灯");
  await logOut(page);
  for (const service of ["cloud", "broker"]) await home.control(service, { running: false });

  await press(page, "菜单");
  await press(page, "网关登录");
  await press(page, "搜索网关");
  await press(page, "10000001");
  await press(page, "登录");
  // The state from the cloud may be old.
  await page.getByRole("button", { name: "沙发灯，未知" }).click();
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await press(page, "影音");
  await waitForText(page, "执行成功");
  await page.getByRole("button", { name: "吊灯，关" }).waitFor();
  expect(await page.locator(".tabs button").allTextContents()).toEqual(["我家", "房间", "安防", "我的"]);
  expect(await button(page, "语音控制").count()).toBe(0);

  await press(page, "安防");
  await press(page, "客厅 未知");
  await button(page, "客厅 开启").waitFor();
  await home.control("silence");
  await press(page, "卫生间 未知");
  await waitForText(page, "超时，请重试");

  await home.control("gateway", { running: false });
  await waitForText(page, "本地控制连接断开,退出登录");
  await press(page, "确定");
  await waitForText(page, "账号登录");
});
