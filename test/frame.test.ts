import { expect, test } from "vitest";
import { drag } from "./drag";
import { testHome } from "./testHome";
import { button, press, reopen } from "./userActions";

const home = testHome();

const HINT = "再按一次退出应用";

test("the back key closes one screen after the other, and leaves the app only when pressed twice", async () => {
  const page = await home.phone();
  await page.clock.install();
  const screens = page.locator(".screen");
  // Some browsers skip history entries that were added without a user action.
  expect(await page.evaluate(() => history.length)).toBe(2);
  await page.getByText("账号登录/注册").click();
  await page.getByText("用户名注册").click();
  await page.reload();
  await page.getByText("账号登录/注册").click();
  await page.getByText("用户名注册").click();
  await expect.poll(() => screens.count()).toBe(2);

  await page.goBack();
  await expect.poll(() => screens.count()).toBe(1);
  expect(await page.getByText(HINT).count()).toBe(0);

  // The clock advances only on request, so that the second press is in time on a slow machine, too.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.goBack();
  await page.getByText(HINT).waitFor();
  await page.clock.runFor(2000);
  await page.getByText(HINT).waitFor({ state: "detached" });
  await page.goBack();
  await page.getByText(HINT).waitFor();
  await page.goBack();
  await page.waitForURL("about:blank");
});

test("the back key handles every press, even in quick succession", async () => {
  const page = await home.phone();
  await home.logIn(page);
  for (const name of ["我的", "设置", "账户设置", "修改密码"]) await press(page, name);
  await page.evaluate(() => {
    let presses = 1;
    addEventListener("popstate", () => presses++ < 3 && history.back());
    history.back();
  });
  await page.getByRole("navigation").waitFor();
  expect(await page.getByText(HINT).count()).toBe(0);
  // The focus is where it was when the page was left.
  await expect.poll(() => page.evaluate(() => document.activeElement?.textContent)).toBe("设置");

  // A tap directly after the press opens a page, while the app prepares to be left by the next press.
  await page.evaluate(() => {
    addEventListener("popstate", () => (document.activeElement as HTMLElement).click(), { once: true });
    history.back();
  });
  await expect.poll(() => page.evaluate(() => history.state.place)).toBe(6);
  expect(await button(page, "账户设置").count()).toBe(1);
});

test("a saved account is logged in automatically until the user logs out, and tabs keep their scroll position", async () => {
  const page = await home.phone({ viewport: { width: 390, height: 360 } });
  const { name } = home.demo.account;
  const tab = (title: string) => page.getByRole("navigation").getByRole("button", { name: title });
  await home.logIn(page);

  await page.reload();
  await tab("我的").click();
  const setting = page.getByRole("button", { name: "设置" });
  await setting.scrollIntoViewIfNeeded();
  const place = await setting.boundingBox();
  await tab("房间").click();
  await setting.waitFor({ state: "hidden" });
  await tab("我的").click();
  expect(await setting.boundingBox()).toEqual(place);

  await page.setViewportSize({ width: 844, height: 300 });
  const bar = (await page.getByRole("navigation").boundingBox())!;
  expect(bar.y + bar.height).toBeLessThanOrEqual(300);
  await page.setViewportSize({ width: 390, height: 360 });

  await setting.click();
  await page.getByRole("button", { name: "退出登录" }).click();
  const account = page.locator("input").first();
  await expect.poll(() => account.inputValue()).toBe(name);
  await reopen(page);
  await expect.poll(() => account.inputValue()).toBe(name);
  expect(await page.locator("input").nth(1).inputValue()).toBe("");
  expect(await tab("我的").count()).toBe(0);
});

test("a closing bottom sheet doesn't block the next tap, and dragging its header down also closes it", async () => {
  const page = await home.loggedInPhone({ reducedMotion: "no-preference" });
  await button(page, "客厅").tap();
  const lamp = page.getByRole("button", { name: /^吊灯，/ });
  const sheet = page.getByRole("dialog", { name: "吊灯" });
  const header = sheet.locator("header");
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Animation.enable");
  const playAt = (playbackRate: number) => devtools.send("Animation.setPlaybackRate", { playbackRate });
  const risen = () => sheet.evaluate((own) => Promise.all(own.getAnimations().map(({ finished }) => finished)));

  await lamp.tap();
  await risen();
  await playAt(0.01);
  await button(page, "取消").tap();
  expect(await sheet.count()).toBe(0);
  await button(page, "餐厅").tap({ timeout: 2000 });
  // Only the closing animation is visible, and never twice.
  expect(await page.locator(".sheet").count()).toBe(1);
  await button(page, "客厅").tap();
  await lamp.tap();
  await sheet.waitFor();
  expect(await page.locator(".sheet").count()).toBe(1);
  await playAt(1);
  await risen();

  // After a short drag the sheet returns, and the button under the pointer isn't pressed.
  await drag(header, [0.95, 0.5], [0.95, 1.5]);
  await button(page, "取消").tap({ trial: true });
  await drag(header, [0.5, 0.5], [0.5, 3], [0.5, 8]);
  await sheet.waitFor({ state: "detached" });
});

test("the second half of a double tap doesn't hit what the first half has uncovered", async () => {
  const page = await home.loggedInPhone();
  const scene = button(page, "离家");
  const { x, y, width } = (await scene.boundingBox())!;
  const tap = () => page.touchscreen.tap(x + width / 2, y + 10);
  const runs = async () => {
    const { calls } = (await home.control("log")) as { calls: { name: string }[] };
    return calls.filter(({ name }) => name === "START_SCENE").length;
  };
  await page.getByRole("button", { name: /，吊灯，/ }).tap();
  await button(page, "取消").waitFor();
  await tap();
  await tap();
  await page.waitForTimeout(400);
  expect([await page.getByRole("dialog").count(), await runs()]).toEqual([0, 0]);
  // These taps are intended.
  await tap();
  await tap();
  await expect.poll(runs).toBe(2);
});

test("the phone's status bar has the color of the page below it", async () => {
  const page = await home.phone();
  const barColor = () => page.evaluate(() => document.querySelector<HTMLMetaElement>("[name=theme-color]")!.content);
  await button(page, "登录/注册").waitFor();
  const dusk = await barColor();
  await home.logIn(page);
  const sky = await barColor();
  await button(page, "添加").tap();
  expect(await barColor()).toBe(sky);
  await page.goBack();
  await button(page, "客厅").tap();
  await page.getByRole("button", { name: /^吊灯，/ }).tap();
  const shade = await barColor();
  await button(page, "更多").tap();
  await button(page, "返回").waitFor();
  expect([dusk, sky, shade, await barColor()]).toEqual([
    "rgb(18 48 60)",
    "rgb(203 226 235)",
    "rgb(102 113 118)",
    "rgb(252 252 252)",
  ]);
  await button(page, "返回").tap();
  expect(await barColor()).toBe(sky);
});
