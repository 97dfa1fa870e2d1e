import { beforeEach, expect, test, vi } from "vitest";

beforeEach(() => vi.resetModules());

test("prompts for notifications once per app start or on request, and never after a decision", async () => {
  const requestPermission = vi.fn(async () => "default");
  const Notification = { permission: "denied", requestPermission };
  vi.stubGlobal("navigator", { serviceWorker: new EventTarget() });
  vi.stubGlobal("Notification", Notification);
  const { askForNotifications } = await import("./notifications");
  askForNotifications();
  expect(requestPermission).not.toHaveBeenCalled();
  Notification.permission = "default";
  askForNotifications();
  askForNotifications();
  expect(requestPermission).toHaveBeenCalledOnce();
  askForNotifications(true);
  expect(requestPermission).toHaveBeenCalledTimes(2);
});

test("shows an alarm even if an update of the host has removed the worker's file", async () => {
  const shown = vi.fn();
  const registration = { active: {}, showNotification: shown };
  // Like a browser, loads the file only if the worker isn't registered yet.
  let [isKnown, isThere] = [false, true];
  const register = async () => {
    isKnown ||= isThere;
    if (!isKnown) throw new Error("404");
    return registration;
  };
  vi.stubGlobal("navigator", { serviceWorker: Object.assign(new EventTarget(), { register }) });
  vi.stubGlobal("Notification", { permission: "granted" });
  const { askForNotifications, showNotification } = await import("./notifications");
  await askForNotifications();
  isThere = false;
  await showNotification("报警信息", "燃气泄漏", {});
  expect(shown).toHaveBeenCalledOnce();
});
