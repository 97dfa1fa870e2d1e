import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();

test("a user can change the phone number and the password, and log in with both", async () => {
  const page = await home.phone();
  const { name, password } = home.demo.account;
  const number = "13911112222";
  await home.logIn(page);
  await press(page, "我的");
  await press(page, "设置");
  await press(page, "账户设置");

  await page.getByRole("button", { name: "手机号" }).click();
  await page.getByLabel("新手机号码").fill(number);
  await press(page, "获取验证码");
  await expect.poll(() => home.control("smsCode", { phone: number })).not.toBeNull();
  await page.getByLabel("验证码").fill(String(await home.control("smsCode", { phone: number })));
  await page.getByLabel("密码").fill(password);
  await press(page, "提交");
  await waitForText(page, "修改成功");
  await page.getByRole("button", { name: `手机号 ${number}` }).waitFor();
  await press(page, "返回");
  await press(page, "返回");
  await waitForText(page, number);

  await press(page, "设置");
  await press(page, "账户设置");
  await press(page, "修改密码");
  await page.getByLabel("原密码：如未设置原密码此项不填").fill(password);
  await page.getByLabel("新密码：6到20位", { exact: true }).fill("a new one");
  await page.getByLabel("确认新密码：6到20位").fill("a new one");
  await press(page, "保存");
  await waitForText(page, "密码已被修改，退出登录");
  await press(page, "确定");

  await expect.poll(() => page.getByLabel("手机/用户名").inputValue()).toBe(number);
  await page.getByLabel("密码").fill(password);
  await press(page, "登录");
  await waitForText(page, "用户名或者密码错误");
  await page.getByLabel("密码").fill("a new one");
  await press(page, "登录");
  await home.loggedIn(page);
  await press(page, "我的");
  await waitForText(page, number);
  expect(await page.getByText(name).count()).toBe(0);
});
