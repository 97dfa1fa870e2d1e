// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { useLayoutEffect } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { toastShow } from "#app/base/toast";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { AddMenu } from "./AddMenu";
import { BottomSelectedModal } from "./BottomSelectedModal";
import { LoadingView } from "./LoadingView";
import { PopUpBoxModal } from "./PopUpBox";
import { ToastLayer } from "./ToastLayer";

const backdrop = () => document.querySelector(".dim")!;
/** Resolves when the page below has painted and got the focus back. */
const painted = () => new Promise((done) => requestAnimationFrame(() => setTimeout(() => setTimeout(done))));
afterEach(() => {
  cleanup();
  return painted();
});

test("a dialog only reacts to its buttons and the back key, and closes when the caller hides it", async () => {
  const log: string[] = [];
  const actions = { okButtonAction: () => log.push("ok"), cancleButtonAction: () => log.push("cancel") };
  const field = document.body.appendChild(document.createElement("input"));
  field.focus();
  const { rerender } = render(<PopUpBoxModal visible {...actions} />);
  const dialog = screen.getByRole("alertdialog", { name: "提示" });
  expect(dialog.textContent).toBe("提示要提示的内容取消确定");
  expect(document.activeElement!.contains(dialog)).toBe(true);
  expect(document.activeElement).not.toBe(document.body);
  fireEvent.click(backdrop());
  for (const name of ["确定", "取消"]) fireEvent.click(screen.getByRole("button", { name }));
  expect(log).toEqual(["ok", "cancel"]);
  expect([pressBackKey(), log.at(-1), log.length]).toEqual([true, "cancel", 3]);
  rerender(<PopUpBoxModal {...actions} />);
  expect(pressBackKey()).toBe(false);
  expect(screen.queryByRole("alertdialog")).toBeNull();
  await painted();
  expect(document.activeElement).toBe(field);
});

test("a sheet of choices returns the whole item; a tap anywhere else cancels", () => {
  const dataList = [{ title: "5小时后", hours: 5 }];
  const [clickAction, cancelAction] = [vi.fn(), vi.fn()];
  render(<BottomSelectedModal isShow title="暂停" {...{ dataList, clickAction, cancelAction }} />);
  fireEvent.click(screen.getByText("5小时后"));
  expect(clickAction).toHaveBeenCalledExactlyOnceWith(dataList[0]);
  fireEvent.click(screen.getByText("暂停"));
  fireEvent.click(backdrop());
  expect(cancelAction).toHaveBeenCalledTimes(2);
});

test("a blocked choice shows the reason and can still be tapped; several values must be confirmed; `translate` translates the titles", () => {
  const dataList = [
    { title: "制热", blocked: "A处于制冷状态", isSelected: false },
    { title: "制冷", isSelected: true },
  ];
  const [clickAction, cancelAction, okAction] = [vi.fn(), vi.fn(), vi.fn()];
  const translate = (title: string) => `${title}!`;
  render(<BottomSelectedModal isShow title="模式" {...{ dataList, clickAction, cancelAction, okAction, translate }} />);
  fireEvent.click(screen.getByRole("button", { name: /^制热! ?A处于制冷状态$/, pressed: false }));
  expect(clickAction).toHaveBeenCalledExactlyOnceWith(dataList[0]);
  expect(screen.getByRole("button", { pressed: true }).textContent).toBe("制冷!");
  pressBackKey();
  expect(cancelAction).toHaveBeenCalledOnce();
  for (const name of ["确定", "取消"]) fireEvent.click(screen.getByRole("button", { name }));
  expect([okAction.mock.calls.length, cancelAction.mock.calls.length]).toEqual([1, 2]);
});

test("shows a toast from before the layer was mounted; a new toast replaces the last one and stays for its full time", () => {
  vi.useFakeTimers();
  toastShow("first");
  render(<ToastLayer />);
  const toast = () => document.querySelector(".toast")?.textContent;
  expect(toast()).toBe("first");
  act(() => vi.advanceTimersByTime(1500));
  act(() => toastShow("second"));
  act(() => vi.advanceTimersByTime(1500));
  expect(toast()).toBe("second");
  // The second toast expires before React has rendered the third.
  act(() => {
    toastShow("third");
    vi.advanceTimersByTime(500);
  });
  expect(toast()).toBe("third");
  act(() => vi.advanceTimersByTime(2000));
  expect(toast()).toBeUndefined();
  vi.useRealTimers();
});

test("the loading overlay is only shown while a request is pending; the back key doesn't close a page that is saving", () => {
  const { rerender } = render(<LoadingView isShow title="正在保存" />);
  expect(pressBackKey()).toBe(true);
  rerender(<LoadingView isShow />);
  expect(screen.getByRole("status").textContent).toBe("加载中");
  expect(pressBackKey()).toBe(false);
  rerender(<LoadingView />);
  expect(screen.queryByRole("status")).toBeNull();
  // Another page has opened above, which must not be blocked.
  rerender(
    <CoveredContext value>
      <LoadingView isShow />
    </CoveredContext>,
  );
  expect(screen.queryByRole("status")).toBeNull();
});

/** Presses the back key immediately after each change of the page. React runs `useEffect` later. */
function BackPress({ done }: { done(isHandled: boolean): void }) {
  useLayoutEffect(() => done(pressBackKey()));
  return null;
}

test("an overlay handles the back key from when it appears until it disappears", () => {
  const done = vi.fn();
  const page = (isShow: boolean) => (
    <>
      <LoadingView isShow={isShow} title="正在保存" />
      <BackPress done={done} />
    </>
  );
  const { rerender } = render(page(true));
  rerender(page(false));
  expect(done.mock.calls).toEqual([[true], [false]]);
});

test("only the topmost overlay gets the keyboard, Escape is the back key, and overlays are hidden under another page", async () => {
  const cancel = vi.fn();
  const page = (dialog: boolean, busy: boolean, covered = false) => (
    <CoveredContext value={covered}>
      <div id="screens">
        <input aria-label="below" />
      </div>
      <PopUpBoxModal visible={dialog} cancleButtonAction={cancel} />
      <LoadingView isShow={busy} />
    </CoveredContext>
  );
  const { rerender } = render(page(false, false));
  screen.getByLabelText("below").focus();
  const accessible = () => [...document.querySelectorAll("#screens, .overlay")].filter((e) => !e.hasAttribute("inert"));
  rerender(page(true, false));
  rerender(page(true, true));
  await painted();
  expect(accessible()).toEqual([screen.getByRole("status").parentElement]);
  rerender(page(true, false));
  await painted();
  expect(accessible()).toEqual([screen.getByRole("alertdialog").parentElement]);
  // The focused element may have been removed since.
  for (const target of [screen.getByText("确定"), document.body]) fireEvent.keyDown(target, { key: "Escape" });
  expect(cancel).toHaveBeenCalledTimes(2);
  // If one overlay replaces another, the page still gets the focus back at the end.
  rerender(page(false, true));
  await painted();
  expect(accessible()).toEqual([screen.getByRole("status").parentElement]);
  rerender(page(true, false, true));
  await painted();
  expect(accessible()).toEqual([document.getElementById("screens")]);
  expect(document.activeElement).toBe(screen.getByLabelText("below"));
});

test("the arrow keys move through a menu, which has the focus when it opens", () => {
  const entries = ["添加设备", "添加房间", "添加情景"].map((title) => ({ title, picture: "", choose: vi.fn() }));
  render(<AddMenu entries={entries} close={vi.fn()} />);
  expect(document.activeElement).toBe(screen.getByRole("menu", { name: "添加" }));
  const focusedAfter = (key: string) => {
    fireEvent.keyDown(document.activeElement!, { key });
    return document.activeElement?.textContent;
  };
  const keys = ["ArrowUp", "ArrowDown", "ArrowDown", "Tab", "ArrowUp"];
  expect(keys.map(focusedAfter)).toEqual(["添加情景", "添加设备", "添加房间", "添加房间", "添加设备"]);
});
