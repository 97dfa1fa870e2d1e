import { expect, test } from "vitest";
import { serverSets } from "../src/settings";
import { testHome } from "./testHome";
import { logOut, press, reopen, waitForText } from "./userActions";

const home = testHome();

test("two tabs can open the same home at the same time, and a logout in one also applies to the next start of the other", async () => {
  const first = await home.loggedInPhone();
  await home.copied(first, "沙发灯");
  const second = await home.openApp(first.context());
  const tabs = [first, second];
  for (const on of [false, true]) {
    await home.control("state", { device: "客厅沙发灯", on });
    const label = `沙发灯，${on ? "开" : "关"}`;
    await Promise.all(tabs.map((tab) => tab.getByRole("button", { name: label }).waitFor()));
  }
  await logOut(first);
  await waitForText(first, "账号登录");
  await second.reload();
  await waitForText(second, "账号登录");
  expect(await second.locator(".card").count()).toBe(0);
  await second.context().close();
});

test("an expired token is renewed automatically, and after a password change the app shows why the user must log in again", async () => {
  const page = await home.loggedInPhone();
  await home.copied(page, "沙发灯");
  await home.control("expire");
  await home.control("state", { device: "客厅沙发灯", on: false });
  await page.reload();
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await home.control("state", { device: "客厅沙发灯", on: true });
  await page.getByRole("button", { name: "沙发灯，开" }).waitFor();

  const phone = page.context();
  await page.close();
  const { name, password } = home.demo.account;
  const ask = async (method: string, path: string, headers: Record<string, string>, body: object) => {
    const { IP } = serverSets({ demo: home.demo.ports }).product;
    return (await fetch(IP + path, { method, headers, body: JSON.stringify(body) })).json();
  };
  const { token } = await ask("POST", "/noauth/user/login", {}, { type: "wechat", wechat: name, password });
  const change = { modifyType: 6, password, passwdModification: "another-1" };
  await ask("PUT", "/authsec/user", { token }, change);
  const next = await home.openApp(phone);
  await waitForText(next, "登录信息失效，请重新登录");
  expect(await next.locator('[aria-label*="沙发灯，"]').count()).toBe(1);
  await press(next, "确定");
  await expect.poll(() => next.getByLabel("手机/用户名").inputValue()).toBe(name);
  await reopen(next);
  await waitForText(next, "账号登录");
});
