// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, test, vi } from "vitest";
import { press, toasts } from "#app/testing/page";
import { loadTranslations } from "#app/translation/appText";
import { getBytes } from "../inputs/getBytes";
import { judgeTextInputLength } from "../inputs/judgeTextInputLength";
import { AlertModal } from "./AlertModal";
import { AlertNoteView } from "./AlertNoteView";
import { AlertView, type AlertViewProps } from "./AlertView";

afterEach(async () => {
  await loadTranslations("zh-CN");
});

const fields = () => [...document.querySelectorAll("input")];
const type = (index: number, value: string) => fireEvent.change(fields()[index]!, { target: { value } });
const tapBackdrop = () => fireEvent.click(document.querySelector(".dim")!);

test("the length of a name counts characters outside Latin-1 twice", () => {
  expect(["abc", "中文", "é", "😀", ""].map(getBytes)).toEqual([3, 4, 1, 4, 0]);
  expect(
    ["客厅吊灯", "客厅大吊灯", "lamplamp", "lamplamps"].map((name) => judgeTextInputLength("按键名", name, 8)),
  ).toEqual([false, true, false, true]);
  expect(toasts).toEqual(Array(2).fill("按键名最大长度为4个汉字或8个字母"));
});

const INTERVAL = "采集间隔:\n  100ms";
test.each<[string, AlertViewProps, string[], string | string[]]>([
  ["an untouched field", { titleOfTextinputList: [""] }, [], "不能为空"],
  ["a colon, line break and unit in the label", { titleOfTextinputList: [INTERVAL] }, [""], "采集间隔不能为空"],
  ["digits in the label", { titleOfTextinputList: [" 1通道"] }, [""], "1通道不能为空"],
  ["an untouched second field", { titleOfTextinputList: ["SN:", "DK:"] }, ["1"], "DK不能为空"],
  ["empty optional fields", { titleOfTextinputList: ["", ""], isNullable: true }, [], ["", ""]],
  [
    "an optional field that is too long",
    { titleOfTextinputList: ["", "名称"], isNullable: true, maxLengthArray: [1, 19] },
    ["", "a".repeat(20)],
    "名称最大长度为9.5个汉字或19个字母",
  ],
  [
    "too many digits",
    { titleOfTextinputList: ["端口"], keyboardTypeArray: ["numeric"], maxLengthArray: [3] },
    ["1234"],
    "端口最大长度为3位数",
  ],
  ["a trailing blank", { titleOfTextinputList: ["", ""], textValueArray: ["x", "y"] }, ["a b "], ["a b", "y"]],
  ["no fields", { tipMessage: "?" }, [], []],
])("confirming validates an input dialog with %s", (_, props, typed, expected) => {
  const okButtonAction = vi.fn();
  render(<AlertView visible {...props} okButtonAction={okButtonAction} />);
  // Setting the same text fires no change event.
  for (const [index, text] of typed.entries()) for (const value of ["-", text]) type(index, value);
  press("确定");
  expect([toasts, okButtonAction.mock.calls]).toEqual(
    typeof expected === "string" ? [[expected], []] : [[], [[expected]]],
  );
});

test("keeps a trailing blank while typing, because another word may follow", () => {
  render(<AlertView visible titleOfTextinputList={[""]} />);
  type(0, "Living ");
  expect(fields()[0]!.value).toBe("Living ");
});

test("in English, the error for an empty field starts with its label", async () => {
  await loadTranslations("en-US");
  const { rerender } = render(
    <AlertNoteView visible titleOfTextinputList={["名   称: "]} noteInfo="注：请在设备二维码中查找设备SN、DK" />,
  );
  press("OK");
  const label = document.querySelector("label")!.textContent;
  expect(label).toMatch(/^Name/);
  expect(toasts).toEqual([`${label} Please fill this in`]);
  expect(screen.getByText(/^Note: you will find/)).toBeTruthy();
  rerender(<AlertView visible titleOfTextinputList={[""]} />);
  press("OK");
  expect(toasts.at(-1)).toBe("Please fill this in");
});

test("a tap next to an input dialog first ends editing, then cancels; the texts stay while it is hidden", () => {
  const cancleButtonAction = vi.fn();
  const props = { titleOfTextinputList: [""], cancleButtonAction };
  const { rerender } = render(<AlertView visible {...props} />);
  type(0, "客厅");
  fields()[0]!.focus();
  tapBackdrop();
  expect([document.activeElement, cancleButtonAction.mock.calls]).toEqual([document.body, []]);
  tapBackdrop();
  expect(cancleButtonAction).toHaveBeenCalledOnce();
  rerender(<AlertView {...props} />);
  expect(fields()).toEqual([]);
  rerender(<AlertView visible {...props} />);
  expect(fields()[0]!.value).toBe("客厅");
  fields()[0]!.focus();
  fireEvent.keyDown(fields()[0]!, { key: "Enter" });
  expect(document.activeElement).toBe(document.body);
});

test("on a computer, the old text is selected and Enter confirms, but not while it is held down", async () => {
  vi.spyOn(window, "matchMedia").mockReturnValue({ matches: true } as MediaQueryList);
  const okButtonAction = vi.fn();
  const { rerender } = render(
    <AlertView visible titleOfTextinputList={[""]} textValueArray={["客厅"]} okButtonAction={okButtonAction} />,
  );
  const [field] = fields();
  expect([document.activeElement, field!.selectionStart, field!.selectionEnd]).toEqual([field, 0, 2]);
  type(0, "");
  fireEvent.keyDown(field!, { key: "Enter" });
  await Promise.resolve();
  expect([toasts, document.activeElement]).toEqual([["不能为空"], field]);
  type(0, "书房");
  fireEvent.keyDown(field!, { key: "Enter", repeat: true });
  expect(okButtonAction).not.toHaveBeenCalled();
  fireEvent.keyDown(field!, { key: "Enter" });
  expect(okButtonAction.mock.calls).toEqual([[["书房"]]]);
  // Enter confirms a dialog without fields, but not the dialog below it.
  const below = vi.fn();
  vi.useFakeTimers();
  rerender(
    <>
      <AlertView visible okButtonAction={below} />
      <AlertView visible okButtonAction={okButtonAction} />
    </>,
  );
  fireEvent.keyDown(document.body, { key: "Enter" });
  expect(okButtonAction, "nobody has read it yet").toHaveBeenCalledOnce();
  vi.advanceTimersByTime(1000);
  fireEvent.keyDown(document.body, { key: "Enter" });
  expect([below.mock.calls.length, okButtonAction.mock.calls.length]).toEqual([0, 2]);
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("the small dialog returns its texts each time the user confirms, and hides when canceled", () => {
  const [dialogCallback, cancelPressed] = [vi.fn(), vi.fn()];
  const modal = (
    <AlertModal dialogVisiable inputCounts="twoHasText" message="5" {...{ dialogCallback, cancelPressed }} />
  );
  const { rerender } = render(modal);
  press("确定");
  type(1, "7");
  press("确定");
  press("确定");
  expect(dialogCallback.mock.calls).toEqual([["5"], ["5", "7"], ["5", "7"]]);
  tapBackdrop();
  expect(cancelPressed).not.toHaveBeenCalled();
  press("取消");
  expect(cancelPressed).toHaveBeenCalledOnce();
  expect(fields()).toEqual([]);
  rerender(<AlertModal {...modal.props} />);
  expect(fields()).toHaveLength(2);
});
