// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { toastShow } from "../base/toast";
import { pressBackKey } from "../navigation/backKey";
import { Covered } from "../navigation/covered";
import { BottomSelectedModal } from "./BottomSelectedModal";
import { LoadingView } from "./LoadingView";
import { PopUpBoxModal } from "./PopUpBox";
import { ToastLayer } from "./ToastLayer";

afterEach(cleanup);
const ground = () => document.querySelector(".dim")!;

test("a dialog answers by its buttons only and closes when its caller says so", () => {
  const log: string[] = [];
  const actions = { okButtonAction: () => log.push("ok"), cancleButtonAction: () => log.push("cancel") };
  const field = document.body.appendChild(document.createElement("input"));
  field.focus();
  const { rerender } = render(<PopUpBoxModal visible {...actions} />);
  const dialog = screen.getByRole("alertdialog", { name: "提示" });
  expect(dialog.textContent).toBe("提示要提示的内容取消确定");
  expect(document.activeElement!.contains(dialog)).toBe(true);
  expect(document.activeElement).not.toBe(document.body);
  fireEvent.click(ground());
  for (const name of ["确定", "取消"]) fireEvent.click(screen.getByRole("button", { name }));
  expect(log).toEqual(["ok", "cancel"]);
  expect([pressBackKey(), log.at(-1), log.length]).toEqual([true, "cancel", 3]);
  rerender(<PopUpBoxModal {...actions} />);
  expect(pressBackKey()).toBe(false);
  expect(screen.queryByRole("alertdialog")).toBeNull();
  expect(document.activeElement).toBe(field);
});

test("a sheet of choices hands back the whole item; anywhere else cancels", () => {
  const dataList = [{ title: "5小时后", hours: 5 }];
  const [clickAction, cancelAction] = [vi.fn(), vi.fn()];
  render(<BottomSelectedModal isShow title="暂停" {...{ dataList, clickAction, cancelAction }} />);
  fireEvent.click(screen.getByText("5小时后"));
  expect(clickAction).toHaveBeenCalledExactlyOnceWith(dataList[0]);
  fireEvent.click(screen.getByText("暂停"));
  fireEvent.click(ground());
  expect(cancelAction).toHaveBeenCalledTimes(2);
});

test("what is said before the toasts stand isn't lost; the newest replaces the last and stays its full time", () => {
  vi.useFakeTimers();
  toastShow("first");
  render(<ToastLayer />);
  const toast = () => document.querySelector(".toast")?.textContent;
  expect(toast()).toBe("first");
  act(() => vi.advanceTimersByTime(1500));
  act(() => toastShow("second"));
  act(() => vi.advanceTimersByTime(1500));
  expect(toast()).toBe("second");
  act(() => vi.advanceTimersByTime(1000));
  expect(toast()).toBeUndefined();
  vi.useRealTimers();
});

test("the busy box is there only while something is under way", () => {
  const { rerender } = render(<LoadingView isShow />);
  expect(screen.getByRole("status").textContent).toBe("加载中");
  rerender(<LoadingView />);
  expect(screen.queryByRole("status")).toBeNull();
  // A page has opened above: its user has nothing to wait for.
  rerender(
    <Covered value>
      <LoadingView isShow />
    </Covered>,
  );
  expect(screen.queryByRole("status")).toBeNull();
});
