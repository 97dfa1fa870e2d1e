import { afterEach, beforeEach, expect, test, vi } from "vitest";

beforeEach(() => vi.resetModules());
afterEach(() => vi.useRealTimers());

test("asks for notifications at the first tap, once per app start, and not after a logout or a decision", async () => {
  const requestPermission = vi.fn(async () => "default");
  const Notification = { permission: "denied", requestPermission };
  const page = new EventTarget();
  vi.stubGlobal("addEventListener", page.addEventListener.bind(page));
  vi.stubGlobal("removeEventListener", page.removeEventListener.bind(page));
  vi.stubGlobal("navigator", { serviceWorker: new EventTarget() });
  vi.stubGlobal("Notification", Notification);
  const { askAtNextTap, askForNotifications } = await import("./notifications");
  const tap = () => page.dispatchEvent(new Event("click"));

  Notification.permission = "default";
  const logOut = askAtNextTap();
  logOut();
  tap();
  expect(requestPermission).not.toHaveBeenCalled();
  askAtNextTap();
  expect(requestPermission).not.toHaveBeenCalled();
  tap();
  tap();
  askAtNextTap();
  tap();
  expect(requestPermission).toHaveBeenCalledOnce();
  // The user has turned on the switch in the settings.
  askForNotifications();
  expect(requestPermission).toHaveBeenCalledTimes(2);
  Notification.permission = "denied";
  askForNotifications();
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
  const permission = vi.fn(() => "granted");
  vi.stubGlobal("Notification", Object.defineProperty({}, "permission", { get: permission }));
  const { askAtNextTap, showNotification } = await import("./notifications");
  vi.useFakeTimers();
  askAtNextTap();
  // Reading the permission would block the page while the home opens.
  expect(permission).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1000);
  isThere = false;
  await showNotification("报警信息", "燃气泄漏", {});
  expect(shown).toHaveBeenCalledOnce();
});
