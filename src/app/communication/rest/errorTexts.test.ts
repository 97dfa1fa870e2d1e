import { expect, test } from "vitest";
import texts from "#app/translation/texts.json";
import { CLOUD_ERRORS, GATEWAY_ERRORS, LECHANGE_ERRORS } from "./errorTables";
import { getErrorMessage, getErrorMessageGateWay, getLechangeErrorMessage, isLechangeErrorCode } from "./errorTexts";

test.each([
  [getErrorMessage("2501"), "用户名或者密码错误"],
  [getErrorMessage(2501), "用户名或者密码错误"],
  [getErrorMessage("4000"), "请求失败"],
  [getErrorMessage(0), "0"],
  [getErrorMessage(1234), "发生错误（1234）"],
  [getErrorMessage("oops"), "发生错误（oops）"],
  [getErrorMessage(), "发生错误"],
  [getErrorMessageGateWay("13"), "网关忙，请稍后重试"],
  [getErrorMessageGateWay(10), "发生错误（10）"],
  [getErrorMessageGateWay(""), "发生错误"],
  [getErrorMessageGateWay(null), "发生错误"],
  [getLechangeErrorMessage("DV1007"), "设备离线"],
])("returns the text %s", (text, expected) => expect(text).toBe(expected));

test("the three tables are complete, and all their texts are translated", () => {
  expect([CLOUD_ERRORS.size, GATEWAY_ERRORS.size, LECHANGE_ERRORS.size]).toEqual([191, 13, 91]);
  expect([isLechangeErrorCode("DV1007"), isLechangeErrorCode("2501")]).toEqual([true, false]);
  const all = [CLOUD_ERRORS, GATEWAY_ERRORS, LECHANGE_ERRORS].flatMap((table) => [...table.values()]);
  expect(all.filter((text) => text !== "0" && !(text in texts))).toEqual([]);
});
