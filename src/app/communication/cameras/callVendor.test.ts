import { expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { loadTranslations } from "#app/translation/appText";
import { callVendor } from "./callVendor";
import { checkDeviceBindOrNot } from "./EzvizModule";
import { postToVendor } from "./postToVendor";

vi.mock(import("./postToVendor"));

test.each<[reply: Fields, result: Fields | string, operation?: string]>([
  [
    { ok: true, on: true },
    { ok: true, on: true },
  ],
  [{ ok: false, message: "设备离线" }, "设备离线"],
  // Replaces an empty message: pages would show nothing, as after a success.
  [{ ok: false, message: "" }, "失败，请重试"],
  [{}, "失败，请重试"],
  [{ ok: false, message: null }, "失败，请重试"],
  [{ ok: false }, "密码错误", "checkCameraPassword"],
])("converts the vendor's reply %j to %j", (reply, result, operation = "live") => {
  vi.mocked(postToVendor).mockImplementation((_server, _path, _call, ok) => ok(reply));
  const done = vi.fn();
  callVendor("ezviz", "token", operation, {}, done, done);
  expect(done.mock.calls.map(([first]) => first)).toEqual([result]);
});

test.each<[message: string, state: object | string]>([
  ["可以直接添加", { isOnline: true }],
  ["已经被当前账号绑定", { isBound: true }],
  ["设备离线", "The device is offline"],
])("recognizes the state of a new EZVIZ camera in every language: %s", async (message, state) => {
  await loadTranslations("en");
  vi.mocked(postToVendor).mockImplementation((_server, _path, _call, ok) => ok({ ok: false, message }));
  const done = vi.fn();
  checkDeviceBindOrNot("C1", "NEW", done, done);
  await loadTranslations("zh");
  expect(done.mock.calls).toEqual([[state]]);
});
