import { expect, test, vi } from "vitest";
import type { Fields } from "#app/base/records";
import { callVendor, type VendorReply } from "./callVendor";
import { postToVendor } from "./postToVendor";

vi.mock(import("./postToVendor"));

test.each<[reply: Fields, told: VendorReply, operation?: string]>([
  [
    { ok: true, on: true },
    { ok: true, on: true, message: "" },
  ],
  [
    { ok: false, message: "设备离线" },
    { ok: false, message: "设备离线" },
  ],
  // Replaces an empty message: pages would show nothing, as after a success.
  [
    { ok: false, message: "" },
    { ok: false, message: "失败，请重试" },
  ],
  [{}, { ok: false, message: "失败，请重试" }],
  [
    { ok: false, message: null },
    { ok: false, message: "失败，请重试" },
  ],
  [{ ok: false }, { ok: false, message: "密码错误" }, "checkCameraPassword"],
])("converts the vendor's reply %j to %j", (reply, told, operation = "live") => {
  vi.mocked(postToVendor).mockImplementation((_server, _path, _call, ok) => ok(reply));
  let answer: VendorReply | undefined;
  callVendor("ezviz", operation, {}, "token", (given) => {
    answer = given;
  });
  expect(answer).toEqual(told);
});
