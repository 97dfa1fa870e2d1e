import { expect, test, vi } from "vitest";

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
