import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, logOut, press, reopen, type, waitForText } from "./userActions";

const home = testHome();

test("the first start requires an SMS code, the next one doesn't", async () => {
  const page = await home.phone();
  const { name } = home.demo.account;
  await page.getByLabel("手机号").fill(name);
  await page.getByText("点击获取").click();
  await page.getByText(/^\d\d秒$/).waitFor();
  const code = String(await home.control("smsCode"));
  await page.getByLabel("验证码").fill(code === "111111" ? "222222" : "111111");
  await page.keyboard.press("Enter");
  await waitForText(page, "验证码输入错误");
  await page.getByLabel("验证码").fill(code);
  await page.keyboard.press("Enter");
  await home.loggedIn(page);
  await home.copied(page, "吊灯");
  await home.control("log", { clear: true });
  await page.reload();
  await page.locator(".card").first().waitFor();
  expect(JSON.stringify(await home.control("log"))).not.toContain("LOGIN_VERIFY");
});

test("a password login is restored automatically until the user logs out", async () => {
  const page = await home.phone();
  const { name, password } = home.demo.account;
  await page.getByText("账号登录/注册").click();
  await page.getByLabel("手机/用户名").fill(name);
  await page.keyboard.press("Tab");
  await page.keyboard.type("wrong");
  await page.keyboard.press("Enter");
  await waitForText(page, "用户名或者密码错误");
  await page.getByLabel("密码").fill(password);
  await page.getByRole("button", { name: "登录", exact: true }).click();
  await home.loggedIn(page);

  await page.reload();
  await logOut(page);
  for (const back of [() => reopen(page), () => {}]) {
    await waitForText(page, "账号登录");
    await expect.poll(() => page.getByLabel("手机/用户名").inputValue()).toBe(name);
    expect(await page.getByLabel("密码").inputValue()).toBe("");
    await back();
  }
  await page.getByLabel("密码").fill(password);
  await page.keyboard.press("Enter");
  await button(page, "我的").waitFor();
});

test("the login button is visible above the keyboard", async () => {
  const height = 380;
  const page = await home.phone({ viewport: { width: 390, height } });
  await press(page, "账号登录/注册");
  const box = (await button(page, "登录").boundingBox())!;
  expect(box.y + box.height).toBeLessThan(height);
});

test("an account without a password can't be opened with a password that was typed earlier", async () => {
  const page = await home.loggedInPhone();
  await logOut(page);
  await press(page, "验证码登录");
  const phone = "13922223333";
  await type(page, "手机号", phone);
  await press(page, "点击获取");
  await expect.poll(() => home.control("smsCode", { phone })).not.toBeNull();
  await type(page, "验证码", String(await home.control("smsCode", { phone })));
  await press(page, "登录/注册");
  await press(page, "下一步");
  await press(page, "跳过");
  await logOut(page);
  await press(page, "账号登录/注册");
  await type(page, "手机/用户名", phone);
  await type(page, "密码", home.demo.account.password);
  await press(page, "登录");
  await waitForText(page, "用户名或者密码错误");
});

test("the longest English title isn't cut off on a small phone", async () => {
  const page = await home.phone({ viewport: { width: 320, height: 568 }, locale: "en-US" });
  await press(page, "Log in with a password");
  await press(page, "Forgot password");
  const title = page.getByRole("heading", { name: "Forgot password" });
  expect(await title.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
});
