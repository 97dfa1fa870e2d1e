// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { beforeEach, expect, test, vi } from "vitest";
import { integerParser } from "#app/base/integerParser";
import type { Fields } from "#app/base/records";
import { press, toasts } from "#app/testing/page";
import { LimitDialog } from "../dialogs/LimitDialog";
import type { Setting } from "./SettingRow";
import { SettingRows } from "./SettingRows";

const takeToasts = () => toasts.splice(0);
const open = vi.fn();
const reset = vi.fn();

const percent = (key: string, label: string) => ({
  key,
  label,
  unit: "%",
  read: integerParser(0, 100),
  error: "输入阈值范围有误",
});
const ROWS: Setting[] = [
  {
    label: "灵敏度",
    key: "gain",
    hint: "越大越低",
    input: { read: (text) => (/^\d(\.\d)?$/.test(text) ? text : undefined), error: "请输入0.1 - 9.9的数字" },
  },
  { label: "滑差时间", key: "hold", unit: "s", input: { read: integerParser(5, 65535), error: "请输入整数" } },
  { label: "变化上报", key: "step", toggleValues: [0, 1], text: (step) => (step === 0 ? "关" : "开") },
  { label: "推送", key: "push", toggleValues: [false, true] },
  {
    label: "微波",
    key: "level",
    choices: [
      { title: "低", value: "low" },
      { title: "高", value: "high" },
    ],
  },
  { label: "上报平台", key: "model", option: { value: "platform", rows: [{ label: "当前状态", text: () => "无人" }] } },
  {
    label: "设备联动",
    key: "model",
    option: {
      value: "control",
      rows: [
        {
          label: "亮度设定",
          key: "open",
          unit: "%",
          dialog: (props) => (
            <LimitDialog
              title="亮度设定"
              fields={[percent("open", "开灯阈值"), percent("close", "关灯阈值")]}
              check={({ open, close }) => (open < close ? undefined : "输入阈值范围有误")}
              {...props}
            />
          ),
        },
      ],
    },
  },
  { label: "主设备", key: "master", open },
  { label: "累计时间", key: "days", unit: "天", button: { title: "清零", press: reset } },
];
const START = { gain: "1.7", hold: 30, step: 2, push: true, level: "low", model: "platform", open: 70, close: 80 };

let values: Fields;
function View() {
  const [current, setCurrent] = useState<Fields>(START);
  values = current;
  return (
    <SettingRows rows={ROWS} values={current} change={(part) => setCurrent((previous) => ({ ...previous, ...part }))} />
  );
}
const rows = () => [...document.querySelectorAll(".row")].map((row) => row.textContent);
const type = (texts: string[]) => {
  for (const [index, field] of screen.getAllByRole("textbox").entries())
    fireEvent.change(field, { target: { value: texts[index] } });
};

beforeEach(() => {
  render(<View />);
});

test("shows the values, and the rows of the selected option below it", () => {
  const ends = ["主设备", "累计时间天清零"];
  const begins = ["灵敏度1.7", "滑差时间30s", "变化上报开", "推送", "微波低高", "上报平台"];
  expect(rows()).toEqual([...begins, "当前状态无人", "设备联动", ...ends]);
  press("设备联动");
  expect(rows()).toEqual([...begins, "设备联动", "亮度设定70%", ...ends]);
});

test.each<[row: string, tries: [texts: string[], fault?: string][], changed: Fields]>([
  ["滑差时间", [[["4"], "请输入整数"], [["5s"], "请输入整数"], [[""], "不能为空"], [["5"]]], { hold: 5 }],
  ["灵敏度", [[["10"], "请输入0.1 - 9.9的数字"], [["2.5"]]], { gain: "2.5" }],
  [
    "亮度设定",
    [[["50", "50"], "输入阈值范围有误"], [["", "9"], "输入阈值范围有误"], [["0", "100"]]],
    { model: "control", open: 0, close: 100 },
  ],
])("%s: the dialog stays open for an invalid value, a valid one is shown immediately", (row, tries, changed) => {
  press("设备联动");
  press(new RegExp(`^${row}`));
  for (const [texts, error] of tries) {
    type(texts);
    press("确定");
    expect([takeToasts(), screen.queryByRole("alertdialog") !== null]).toEqual(error ? [[error], true] : [[], false]);
  }
  expect(values).toEqual({ ...START, model: "control", ...changed });
});

test("a tap toggles a value or selects an option; hints, pages and buttons change no values", () => {
  press(/^变化上报/);
  fireEvent.click(screen.getByRole("switch", { name: "推送" }));
  fireEvent.click(screen.getByRole("radio", { name: "高" }));
  const changed = { ...START, step: 0, push: false, level: "high" };
  expect(values).toEqual(changed);
  press(/^变化上报/);
  fireEvent.click(screen.getByRole("img", { name: "越大越低" }));
  press("主设备");
  press("清零");
  expect([takeToasts(), screen.queryByRole("alertdialog")]).toEqual([["越大越低"], null]);
  expect([open.mock.calls.length, reset.mock.calls.length]).toEqual([1, 1]);
  expect(values).toEqual({ ...changed, step: 1 });
});
