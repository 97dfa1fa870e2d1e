import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { logOut, press, type, waitForText } from "./userActions";

const home = testHome();

/** Waits for the home of a new account, which is empty. */
const entersEmptyHome = (page: Page) => waitForText(page, "此房间未创建情景模式，无可控设备");

async function logIn(page: Page, name: string, password: string): Promise<void> {
  await type(page, "手机/用户名", name);
  await type(page, "密码", password);
  await press(page, "登录");
}

test("a new phone number gets an account, and a password reset logs out all its phones", async () => {
  const phone = "13912345678";
  const page = await home.phone();
  const typeCode = async () => {
    await type(page, "手机号", phone);
    await press(page, "点击获取");
    await expect.poll(() => home.control("smsCode", { phone })).not.toBeNull();
    await type(page, "验证码", String(await home.control("smsCode", { phone })));
  };
  await typeCode();
  await press(page, "登录/注册");
  await waitForText(page, "检测到该手机号未注册");
  await press(page, "下一步");
  await type(page, "密码", "short");
  await type(page, "密码确认", "short");
  await press(page, "确定");
  await page.getByRole("alert").getByText("必须长度6-20位字符").waitFor();
  await type(page, "密码", "first-1");
  await type(page, "密码确认", "first-1");
  await press(page, "确定");
  await entersEmptyHome(page);

  const other = await home.phone();
  await press(other, "账号登录/注册");
  await logIn(other, phone, "first-1");
  await entersEmptyHome(other);

  await logOut(page);
  await press(page, "账号登录/注册");
  await press(page, "忘记密码");
  await typeCode();
  await press(page, "下一步");
  await type(page, "新密码", "second-2");
  await type(page, "密码确认", "second-2");
  await press(page, "提交");
  await waitForText(page, "密码重置成功");
  await waitForText(other, "密码已被修改，退出登录");
  await press(page, "返回登录");
  await logIn(page, phone, "first-1");
  await waitForText(page, "用户名或者密码错误");
  await logIn(page, phone, "second-2");
  await entersEmptyHome(page);
});

test("an available user name can be registered, and is filled in at the login", async () => {
  const page = await home.phone();
  await press(page, "账号登录/注册");
  await press(page, "用户名注册");
  await type(page, "用户名", "lin2024");
  await type(page, "密码", "secret-1");
  await type(page, "密码确认", "secret-1");
  await press(page, "注册");
  await waitForText(page, "注册成功！");
  await press(page, "返回登录");

  await press(page, "用户名注册");
  await type(page, "用户名", "lin2024");
  await type(page, "密码", "secret-1");
  await waitForText(page, "用户名已存在");
  await press(page, "返回登录");
  await type(page, "密码", "secret-1");
  await press(page, "登录");
  await entersEmptyHome(page);
});
