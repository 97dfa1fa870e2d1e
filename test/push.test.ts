import type { Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { logOut, press, says } from "./steps";
import { testHome } from "./testHome";

const home = testHome();
let page: Page;
beforeAll(async () => {
  page = await home.loggedInPhone({ permissions: ["notifications"] });
});

const sound = (device: string, state: object) => home.control("state", { device, function: state });

const notifications = () =>
  page.evaluate(async () => {
    const workers = await navigator.serviceWorker.getRegistrations();
    const shown = await Promise.all(workers.map((worker) => worker.getNotifications()));
    return shown.flat().map(({ title, body }) => `${title} ${body}`);
  });

/** A browser without a screen has every page in front. */
const show = (visibility: "visible" | "hidden") =>
  page.evaluate((state) => {
    Object.defineProperty(document, "visibilityState", { configurable: true, value: state });
  }, visibility);

interface Worker extends EventTarget {
  registration: ServiceWorkerRegistration;
  NotificationEvent: new (name: string, about: { notification?: Notification }) => Event;
}

/** There is nothing to tap on either, so the worker is told of a tap. */
const tapNotification = () =>
  page
    .context()
    .serviceWorkers()[0]!
    .evaluate(async () => {
      const worker = globalThis as unknown as Worker;
      const [notification] = await worker.registration.getNotifications();
      worker.dispatchEvent(new worker.NotificationEvent("notificationclick", { notification }));
    });

test("an alarm lights the message button", async () => {
  const messages = page.getByRole("button", { name: "消息中心" });
  expect(await messages.innerHTML()).not.toContain("d35858");
  await sound("厨房烟雾报警器", { trig: true });
  await expect.poll(() => messages.innerHTML()).toContain("d35858");
});

test("who looks elsewhere is notified of an alarm, and a tap opens it above what was typed", async ({ skip }) => {
  const permission = await page.evaluate(() => Notification.permission);
  skip(permission !== "granted", "this browser shows no notifications");
  await press(page, "添加");
  await page.getByRole("menuitem", { name: "添加房间" }).click();
  await page.getByRole("button", { name: "房间名称" }).click();
  await page.getByRole("textbox").fill("阁楼");
  await show("hidden");
  await sound("厨房烟雾报警器", { fault: true });
  await sound("厨房燃气报警器", { alarm: "mild" });
  await expect.poll(notifications).toEqual(["报警信息 厨房燃气报警器：燃气泄漏"]);
  await show("visible");
  await tapNotification();
  await says(page, "厨房燃气报警器：燃气泄漏");
  expect(await notifications()).toEqual([]);
  await press(page, "清空");
  await press(page, "取消");
  await page.goBack();
  await press(page, "确定");
  await page.getByRole("button", { name: "房间名称 阁楼" }).waitFor();
  await page.goBack();
});

test("alarms reach the phone again after its connection broke, until the user logs out", async () => {
  const phones = () => home.control("push");
  await home.restartHost();
  await expect.poll(phones).toBe(0);
  await expect.poll(phones, { timeout: 20_000 }).toBe(1);

  await logOut(page);
  await page.getByText("账号登录", { exact: true }).waitFor();
  await expect.poll(phones).toBe(0);
});
