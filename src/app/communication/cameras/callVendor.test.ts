import { expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callVendor } from "./callVendor";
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
  expect(done.mock.calls).toEqual([[result]]);
});
