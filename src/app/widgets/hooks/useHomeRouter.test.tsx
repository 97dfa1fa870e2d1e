// @vitest-environment happy-dom
import { act } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { pressBackKey } from "#app/navigation/backKey";
import { advanceTimers, open, press, toasts } from "#app/testing/page";
import { type RouterRequest, useHomeRouter } from "./useHomeRouter";

test("after the user cancels an optional request, no error is shown and the request can be sent again", () => {
  vi.useFakeTimers();
  const [done, stopWaiting] = [vi.fn(), vi.fn()];
  const send = vi.fn<RouterRequest["send"]>(() => stopWaiting);
  open(() => {
    const { sendRouterRequest, loadingOverlay } = useHomeRouter();
    const request = { send, failToast: "失败", isTerse: true, isOptional: true, done };
    return (
      <button type="button" onClick={() => sendRouterRequest(request)}>
        读取{loadingOverlay}
      </button>
    );
  });
  press("读取");
  act(() => void expect(pressBackKey()).toBe(true));
  expect(stopWaiting).toHaveBeenCalledOnce();
  advanceTimers(20_000);
  expect(toasts).toEqual([]);
  press("读取");
  act(() => send.mock.lastCall![0](true, "{}"));
  expect([send.mock.calls.length, done.mock.calls.length]).toEqual([2, 1]);
});
