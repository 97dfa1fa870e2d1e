// @vitest-environment happy-dom
import { act, fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { setToastRenderer } from "#app/base/toast";
import { verifycodeLoginGetCode } from "#app/communication/requests/FetchByAccount";
import { VerifyCodeButton } from "./VerifyCodeButton";

vi.mock(import("#app/communication/requests/FetchByAccount"));

const PHONE = "13800000000";
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));

test("requests a code only once, and again after 60 s", async () => {
  vi.useFakeTimers();
  const toasts: string[] = [];
  setToastRenderer((text) => toasts.push(text));
  const { rerender } = render(<VerifyCodeButton checkNumber="1380000000" type="isVerifyCodeLogin" />);
  press("点击获取");
  expect(toasts).toEqual(["手机号码有误，请重填"]);
  rerender(<VerifyCodeButton checkNumber={PHONE} type="isVerifyCodeLogin" />);
  press("点击获取");
  press("60秒");
  const [[body, , fail], ...otherCalls] = vi.mocked(verifycodeLoginGetCode).mock.calls;
  expect([body, otherCalls]).toEqual([{ wechat: PHONE, type: "wechat" }, []]);
  fail("发送失败");
  fail("versionERROR");
  expect(toasts).toEqual(["手机号码有误，请重填", "发送失败", "请下载最新APP"]);
  // The phone's clock is set back.
  vi.setSystemTime(Date.now() - 3_600_000);
  act(() => vi.advanceTimersByTime(59_000));
  press("1秒");
  act(() => vi.advanceTimersByTime(1000));
  press("重新获取");
  expect(verifycodeLoginGetCode).toHaveBeenCalledTimes(2);
  vi.useRealTimers();
});
