import type { Page } from "playwright-core";
import { afterAll, afterEach, expect, test } from "vitest";
import { PausableProxy } from "./PausableProxy";
import { testHome } from "./testHome";
import { logOut, reopen, type } from "./userActions";

const line = new PausableProxy();
const home = testHome();
afterEach(() => line.restore());
afterAll(() => line.close());

/** Number of phones that the push service reaches. */
const phones = () => home.control("push");
/** Waits until the phone is connected and has stored the number that the service sends first. */
async function isConnected(page: Page): Promise<void> {
  await expect.poll(phones).toBe(1);
  await page.waitForTimeout(500);
}
const alarm = (content: string) => home.control("push", { title: "报警信息", content });
const alarms = (page: Page) => page.getByRole("alert").locator("b").allTextContents();

test("a phone that slept through an alarm shows it after waking up, and after a reload until the user closes it", async () => {
  const page = await home.loggedInPhone({ proxy: { server: await line.proxy() } });
  await isConnected(page);
  line.silence();
  await expect.poll(phones).toBe(0);
  await alarm("大厅有人");
  line.restore();
  await expect.poll(() => alarms(page)).toEqual(["大厅有人"]);
  await reopen(page);
  await expect.poll(() => alarms(page)).toEqual(["大厅有人"]);
  await page.getByRole("alert").getByRole("button", { name: "关闭" }).click();
  await reopen(page);
  await expect.poll(phones).toBe(1);
  await alarm("车库有人");
  await expect.poll(() => alarms(page)).toEqual(["车库有人"]);
  await page.context().close();
});

test("alarms are shown when the home opens if they were sent while the app was closed or the user was logged out", async () => {
  const page = await home.loggedInPhone();
  await isConnected(page);
  await page.close();
  await expect.poll(phones).toBe(0);
  await alarm("花园有人");
  const opened = await home.openApp(page.context());
  await expect.poll(() => alarms(opened)).toEqual(["花园有人"]);

  await logOut(opened);
  await expect.poll(phones).toBe(0);
  await alarm("阁楼有人");
  // The page only fills in the name as long as no field has the focus.
  await expect.poll(() => opened.getByLabel("手机/用户名").inputValue()).toBe(home.demo.account.name);
  await type(opened, "密码", home.demo.account.password);
  await opened.keyboard.press("Enter");
  await expect.poll(() => alarms(opened)).toEqual(["阁楼有人", "+1"]);
});
