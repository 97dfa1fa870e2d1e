import { expect, test } from "vitest";
import { testHome } from "./testHome";
import { press, waitForText } from "./userActions";

const home = testHome();

test("the host's address opens the app", async () => {
  const page = await home.phone();
  await page.locator(".screen").first().waitFor();
});

test("the host serves the licenses of the app's libraries, also of those that only workers use", async () => {
  const page = await home.phone();
  const licenses = await page.evaluate(async () => (await fetch("/licenses.md")).text());
  for (const holder of ["Meta Platforms", "sql.js authors", "Paul Miller"]) expect(licenses).toContain(holder);
});

test("a browser that is too old shows which versions the app needs", async () => {
  const page = await home.phone();
  await page.addInitScript("delete window.OffscreenCanvas");
  // The app's first script also runs, and must not replace the text.
  await page.reload({ waitUntil: "networkidle" });
  await waitForText(page, "此浏览器版本过旧。需要 Chrome 106、iOS 16.4 或更高版本。");
});

test("a browser that restores the page requests it from the host again, which may have a new version", async () => {
  const page = await home.phone();
  await page.goto("about:blank");
  await page.goBack();
  const receivedBytes = () => performance.getEntriesByType("navigation").map((entry) => entry.toJSON().transferSize);
  expect(await page.evaluate(receivedBytes)).toEqual([expect.toSatisfy((bytes) => bytes > 0)]);
});

test("on an English phone every label is in English, even if the translations are loaded late", async () => {
  const page = await home.phone({ locale: "en-US" });
  await page.route("**/en-*.js", async (route) => {
    await page.waitForTimeout(500);
    await route.continue();
  });
  await page.reload();
  const { name, password } = home.demo.account;
  await page.getByText("Log in with a password").click();
  await page.getByRole("textbox").first().fill(name);
  await page.getByLabel("Password").fill(password);
  await page.keyboard.press("Enter");
  await page.locator(".card").first().waitFor();
  const labels = await page.locator(".card i, .tabs").allTextContents();
  expect(labels.length).toBeGreaterThan(5);
  expect(labels.filter((label) => /\p{Script=Han}/u.test(label))).toEqual([]);
  await page.context().close();
});

test("a page shows a spinner while its code is loading slowly", async () => {
  const page = await home.phone();
  let continueLoading = () => {};
  const delay = new Promise<void>((resolve) => {
    continueLoading = resolve;
  });
  await page.route("**/home-*.js", async (route) => {
    await delay;
    await route.continue();
  });
  await page.reload();
  const login = home.logIn(page);
  const spinner = () =>
    page
      .locator(".screen")
      .last()
      .evaluate((screen) => {
        const { content, opacity, width } = getComputedStyle(screen, "::after");
        return { isShown: content !== "none" && opacity === "1", width };
      });
  await expect.poll(spinner).toEqual({ isShown: true, width: "40px" });
  continueLoading();
  await login;
  expect(await spinner()).toMatchObject({ isShown: false });
});

test("an open page continues to work after a restart of the host", async () => {
  const page = await home.phone();
  await home.logIn(page);
  await home.restartHost();
  // The offline banner may be shown for a short time, depending on which request gets the new cookie first.
  await home.control("state", { device: "客厅沙发灯", on: false });
  await page.getByRole("button", { name: "沙发灯，关" }).waitFor();
  await home.restartHost();
  await page.getByRole("button", { name: "离家" }).tap();
  await page.getByText("执行成功").waitFor();
});

test("a page that was never opened before can be opened without network", async () => {
  const page = await home.loggedInPhone();
  const isKept = () =>
    page.evaluate(async () => {
      const files: string[] = await (await fetch("/code.json")).json();
      for (const file of files) await fetch(file, { cache: "only-if-cached", mode: "same-origin" });
      return true;
    });
  await expect.poll(() => isKept().catch(() => false), { interval: 500 }).toBe(true);
  await page.context().setOffline(true);
  await press(page, "我的");
  await press(page, "设备消息");
  await waitForText(page, "加载失败,点击重试");
  await page.context().setOffline(false);
});
