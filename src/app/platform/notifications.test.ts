import { beforeEach, expect, test, vi } from "vitest";

beforeEach(() => vi.resetModules());

test("the browser asks about notifications once in a run unless they are wanted, and never again after an answer", async () => {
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

test("an alarm is shown though an update of the host has taken the worker's file away since", async () => {
  const shown = vi.fn();
  const registration = { active: {}, showNotification: shown };
  // As browsers do it: the file is fetched only for a worker that they don't have yet.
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
