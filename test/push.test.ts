import type { Page } from "playwright-core";
import { afterEach, beforeEach, expect, test } from "vitest";
import { testHome } from "./testHome";
import { button, fillInZone, press, type, waitForText } from "./userActions";

const home = testHome();
let page: Page;
/** Number of phones that receive alarms. */
const phones = () => home.control("push");

// Each test has its own phone, because notifications stay on a phone until the user touches them.
beforeEach(async () => {
  page = await home.loggedInPhone({ permissions: ["notifications"] });
  await expect.poll(phones).toBe(1);
});
afterEach(async () => {
  await page.context().close();
  // Otherwise the next phone could be mistaken for this one, and miss what is sent before it is connected.
  await expect.poll(phones).toBe(0);
});

const sound = (device: string, state: object) => home.control("state", { device, function: state });

const notifications = () =>
  page.evaluate(async () => {
    const workers = await navigator.serviceWorker.getRegistrations();
    const shown = await Promise.all(workers.map((worker) => worker.getNotifications()));
    return shown.flat().map(({ title, body }) => `${title} ${body}`);
  });

/** Sets whether the page is visible. In a headless browser, every page is. */
const show = (visibility: "visible" | "hidden") =>
  page.evaluate((state) => {
    Object.defineProperty(document, "visibilityState", { configurable: true, value: state });
  }, visibility);

interface Worker extends EventTarget {
  registration: ServiceWorkerRegistration;
  NotificationEvent: new (name: string, about: { notification?: Notification }) => Event;
}

/** Simulates a tap in the service worker, because a headless browser shows no notifications. */
const tapNotification = () =>
  page
    .context()
    .serviceWorkers()[0]!
    .evaluate(async () => {
      const worker = globalThis as unknown as Worker;
      const [notification] = await worker.registration.getNotifications();
      worker.dispatchEvent(new worker.NotificationEvent("notificationclick", { notification }));
    });

test("an alarm lights up the message button", async () => {
  const messages = button(page, "消息中心");
  await sound("厨房烟雾报警器", { trig: false });
  await messages.click();
  await waitForText(page, "推送消息");
  await page.goBack();
  await expect.poll(() => messages.innerHTML()).not.toContain("d35858");
  await sound("厨房烟雾报警器", { trig: true });
  await expect.poll(() => messages.innerHTML()).toContain("d35858");
});

test("an alarm without sound is shown while a scene is edited, can be viewed and released, and the scene stays open", async () => {
  const burglar = (people: boolean) => sound("卫生间人体感应器", { people });
  await burglar(false);
  await press(page, "我的");
  await press(page, "设置");
  for (const row of ["消息设置", "推送声音", "静音", "保存"]) await press(page, row);
  await waitForText(page, "是否接受推送消息");
  await page.goBack();
  await page.goBack();
  await fillInZone(page, "浴室");
  await press(page, "保存");
  await button(page, "浴室 开启").waitFor();
  await press(page, "我家");
  await press(page, "全部");
  await press(page, "添加");
  await type(page, "输入名称", "夜读");

  await burglar(true);
  await expect.poll(() => home.isOn("客厅报警器")).toBe(true);
  await page.getByRole("alert").getByRole("button", { name: "卫生间人体感应器：浴室防区报警" }).click();
  await waitForText(page, "推送消息");
  await expect.poll(() => page.getByRole("alert").getByRole("button").count()).toBe(0);
  await button(page, "解除报警").first().click();
  await page.getByText(/^解除时间：/).waitFor();
  expect(await home.isOn("客厅报警器")).toBe(false);
  await page.goBack();
  expect(await page.getByRole("textbox", { name: "输入名称" }).inputValue()).toBe("夜读");
});

test("a user who looks at another page is notified of an alarm, and a tap opens it above the unsaved input", async ({
  skip,
}) => {
  const permission = await page.evaluate(() => Notification.permission);
  skip(permission !== "granted", "this browser shows no notifications");
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加房间" }).click();
  await page.getByRole("button", { name: "房间名称" }).click();
  await page.getByRole("textbox").fill("阁楼");
  await show("hidden");
  await sound("厨房烟雾报警器", { fault: true });
  await sound("厨房燃气报警器", { alarm: "mild" });
  // Chromium drops a notification if `getNotifications` is called while it is about to be shown.
  await page.waitForTimeout(1500);
  await expect.poll(notifications, { interval: 1000 }).toEqual(["报警信息 厨房燃气报警器：燃气泄漏"]);
  await show("visible");
  await tapNotification();
  // In the list: the alarm bar above it may still show the same text.
  await page.locator(".pull").getByText("厨房燃气报警器：燃气泄漏").waitFor();
  expect(await notifications()).toEqual([]);
  await press(page, "清空");
  await press(page, "取消");
  await page.goBack();
  await press(page, "确定");
  await page.getByRole("button", { name: "房间名称 阁楼" }).waitFor();
});

test("alarms reach the phone again after a lost connection, until the user logs out", async () => {
  // Older browsers don't request code again that failed to load, so load the code for the logout first.
  await press(page, "我的");
  await press(page, "设置");
  await button(page, "退出登录").waitFor();
  await home.restartHost();
  await expect.poll(phones).toBe(0);
  await expect.poll(phones, { timeout: 20_000 }).toBe(1);

  await press(page, "退出登录");
  await page.getByText("账号登录", { exact: true }).waitFor();
  await expect.poll(phones).toBe(0);
});
