import { afterAll, beforeAll, expect, test } from "vitest";
import { TestHome } from "./home";

let home: TestHome;
beforeAll(async () => {
  home = await TestHome.open();
});
afterAll(() => home.close());

test("without internet the home opens through its gateway, until that loses its power", async () => {
  const page = await home.phone();
  const tap = (name: string) => page.getByRole("button", { name, exact: true }).tap();
  const says = (text: string) => page.getByText(text).waitFor();
  await home.logIn(page);
  await tap("我的");
  await tap("设置");
  await page.getByText("退出登录").tap();
  for (const service of ["cloud", "broker"]) await home.control(service, { running: false });

  await tap("菜单");
  await tap("网关登录");
  await tap("搜索网关");
  await tap("10000001");
  await tap("登录");
  await page.getByRole("button", { name: "沙发灯，开" }).tap();
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await tap("影音");
  await says("执行成功");
  await page.getByRole("button", { name: "吊灯，关" }).waitFor();
  expect(await page.locator(".tabs button").allTextContents()).toEqual(["我家", "房间", "安防", "我的"]);

  await home.control("gateway", { running: false });
  await says("本地控制连接断开,退出登录");
  await tap("确定");
  await says("账号登录");
});
