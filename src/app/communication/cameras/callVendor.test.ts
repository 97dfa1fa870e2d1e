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
  // A page that shows why would show nothing, as if all had gone well.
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
])("a maker's %j is told as %j", (reply, told, operation = "live") => {
  vi.mocked(postToVendor).mockImplementation((_server, _path, _call, ok) => ok(reply));
  let answer: VendorReply | undefined;
  callVendor("ezviz", operation, {}, "token", (given) => {
    answer = given;
  });
  expect(answer).toEqual(told);
});
