// @vitest-environment happy-dom
import { act, cleanup, render, screen } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { toastShow } from "#app/base/toast";
import { endSession } from "#app/model/session";
import { pressBackKey } from "#app/navigation/backKey";
import { type PageRequest, useRequest } from "./useRequest";

vi.mock(import("#app/base/toast"));

let ask: ReturnType<typeof useRequest>["sendRequest"];
function Page() {
  const request = useRequest();
  ask = request.sendRequest;
  return request.loadingOverlay;
}
const cover = () => screen.queryByRole("status")?.textContent;

beforeEach(() => {
  vi.clearAllMocks();
  vi.useFakeTimers();
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

test("shows the loading overlay until the last reply, with the title of a request that is still pending", () => {
  render(<Page />);
  const answers: (() => void)[] = [];
  for (const title of ["正在保存", "正在清空"]) {
    act(() => ask({ title, send: (ok) => answers.push(() => ok({})) }));
  }
  expect(cover()).toBe("正在保存");
  act(() => answers[1]!());
  expect(cover()).toBe("正在保存");
  act(() => answers[0]!());
  expect(cover()).toBeUndefined();
});

test("the back key hides the overlay of an optional request; a later success is reported, a failure isn't", () => {
  render(<Page />);
  const [send, done] = [vi.fn<PageRequest["send"]>(), vi.fn()];
  for (let time = 0; time < 2; time++) {
    act(() => ask({ title: "学习中", isOptional: true, send, okToast: "学习成功", done }));
    act(() => void pressBackKey());
  }
  expect(cover()).toBeUndefined();
  act(() => send.mock.calls[0]![0]({}));
  act(() => send.mock.calls[1]![1]("学习失败"));
  expect(done).toHaveBeenCalledOnce();
  expect(vi.mocked(toastShow).mock.calls).toEqual([["学习成功"]]);
});

test("sends a delayed request after the page has closed, but not with another login", () => {
  const send = vi.fn();
  const { unmount } = render(<Page />);
  act(() => ask({ delay: 1500, send }));
  unmount();
  vi.advanceTimersByTime(1500);
  expect(send).toHaveBeenCalledOnce();
  ask({ delay: 1500, send });
  endSession();
  vi.advanceTimersByTime(1500);
  expect(send).toHaveBeenCalledOnce();
});

test("ignores results after the end of the login: the next user would see their toasts", () => {
  const send = vi.fn<PageRequest["send"]>();
  render(<Page />).unmount();
  ask({ send, okToast: "保存成功" });
  const [ok, fail] = send.mock.lastCall!;
  endSession();
  ok();
  fail("网络请求失败");
  expect(toastShow).not.toHaveBeenCalled();
});

test("after the page has closed, read requests aren't sent and their errors are ignored", () => {
  const { unmount } = render(<Page />);
  const [sent, late] = [vi.fn<PageRequest["send"]>(), vi.fn()];
  act(() => ask({ isRead: true, send: sent }));
  act(() => ask({ isRead: true, delay: 500, send: late }));
  unmount();
  sent.mock.lastCall![1]("网络请求失败");
  vi.advanceTimersByTime(500);
  expect(toastShow).not.toHaveBeenCalled();
  expect(late).not.toHaveBeenCalled();
});

test("a page can only read the typed fields of a reply", () => {
  render(<Page />);
  const done = vi.fn();
  const send = (ok: (reply: { name: string }) => void) => ok({ name: "a" });
  act(() => ask<{ name: string }>({ send, done: ({ name }) => done(name) }));
  // @ts-expect-error: misspelled
  act(() => ask<{ name: string }>({ send, done: ({ names }) => done(names) }));
  // @ts-expect-error: an untyped reply has no fields
  act(() => ask({ send: (ok) => ok({ name: "a" }), done: ({ name }) => done(name) }));
  expect(done.mock.calls).toEqual([["a"], [undefined], ["a"]]);
});
