// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { useEffect, useState } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { afterPaint } from "#app/base/afterPaint";
import { flags } from "#app/base/flags";
import type { Navigator } from "#app/navigation/stack";
import { advanceTimers } from "#app/testing/page";
import { LoadingView } from "../dialogs/LoadingView";
import { TitleView, type TitleViewProps } from "./TitleView";

afterEach(cleanup);

/**
 * Buttons on the right, by their text or as "picture": first those with a cloud login, then those with a gateway login.
 */
test.each<[string[], string[], TitleViewProps]>([
  [[], [], { isShowMenu: false }],
  [["保存"], [], { isShowMenu: false, isShowRightBtn: true }],
  [["picture"], [], { isShowMenu: false, isShowRightBtn: true, isWordRightBtn: false }],
  [["picture"], [], { isShowRightBtn: true }],
  [["保存"], [], { isShowRightBtn: true, isWordLeftBtn: true }],
  [["完成"], ["完成"], { isShowMenu: false, isShowRightBtnSpecial: true, rightWord: "完成" }],
])("shows the buttons %j with a cloud login, and %j with a gateway login", (cloud, gateway, props) => {
  const act = vi.fn();
  const buttonTexts = [true, false].map((login) => {
    flags.__login__ = login;
    const { container, unmount } = render(<TitleView {...props} rightAddButtonAction={act} />);
    const buttons = [...container.querySelectorAll("header > :last-child button")];
    for (const button of buttons) fireEvent.click(button);
    const texts = buttons.map((button) => button.textContent || "picture");
    unmount();
    return texts;
  });
  expect(buttonTexts).toEqual([cloud, gateway]);
  expect(act).toHaveBeenCalledTimes(cloud.length + gateway.length);
});

test.each([
  [true, true, ["ask"]],
  [false, true, ["pop"]],
  [true, false, ["before", "pop"]],
])("back arrow with cloud login: %s and leave guard: %s calls %j", (login, hasGuard, expected) => {
  flags.__login__ = login;
  const log: string[] = [];
  const navigator = { pop: () => log.push("pop") } as unknown as Navigator;
  const leftBackWithDialog = hasGuard ? () => log.push("ask") : undefined;
  const props = { navigator, leftBackWithDialog, leftBackButtonAction: () => log.push("before") };
  render(<TitleView {...props} isShowMenu={false} />);
  fireEvent.click(screen.getByRole("button", { name: "返回" }));
  expect(log).toEqual(expected);
});

/** A page that shows a loading overlay after its first frame. `onRead` is called when the title gets the focus. */
function SlowPage({ isLoaded, onRead }: { isLoaded: boolean; onRead(): void }) {
  const [isLoading, setLoading] = useState(false);
  useEffect(() => afterPaint(() => setLoading(true)), []);
  return (
    <main onFocus={({ target }) => target.matches("h1") && onRead()}>
      <TitleView title="设置" isShowMenu={false} />
      <LoadingView isShow={isLoading && !isLoaded} />
    </main>
  );
}

test("screen readers read the title once, although the page shows a loading overlay after its first frame", () => {
  vi.useFakeTimers();
  const onRead = vi.fn();
  const { rerender } = render(<SlowPage isLoaded={false} onRead={onRead} />);
  for (const _frame of [1, 2, 3]) advanceTimers(20);
  expect(screen.getByRole("status")).toBeTruthy();
  rerender(<SlowPage isLoaded onRead={onRead} />);
  for (const _frame of [1, 2, 3]) advanceTimers(20);
  expect(document.activeElement).toBe(screen.getByRole("heading"));
  expect(onRead).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
