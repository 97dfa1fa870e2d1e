// @vitest-environment happy-dom
import { cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Navigator } from "#app/navigation/stack";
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
