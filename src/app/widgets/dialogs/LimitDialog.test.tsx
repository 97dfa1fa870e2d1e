// @vitest-environment happy-dom
import { fireEvent, render, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { integerParser } from "#app/base/integerParser";
import { toasts } from "#app/testing/page";
import { LimitDialog } from "./LimitDialog";

const SUPPLIES = {
  "220V": { volts: [254, 264], watts: [0, 7040] },
  "110V": { volts: [127, 132], watts: [0, 3520] },
} as const;
const onValues = vi.fn();
const close = vi.fn();

function Limits() {
  const [supply, choose] = useState<keyof typeof SUPPLIES>("220V");
  const { volts, watts } = SUPPLIES[supply];
  const field = (key: string, [lowest, highest]: readonly [number, number]) => ({
    key,
    label: key,
    placeholder: `${lowest}-${highest}`,
    read: integerParser(lowest, highest),
    error: "请检查输入",
  });
  return (
    <LimitDialog
      title="限值设置"
      fields={[field("volts", volts), field("watts", watts)]}
      values={{ volts: "264", watts: 7040 }}
      fills={[{ title: "使用默认值", values: { volts: volts[1], watts: watts[1] } }]}
      {...{ close, onValues }}
    >
      <button type="button" onClick={() => choose("110V")}>
        110V
      </button>
    </LimitDialog>
  );
}

test("typed values stay when the ranges change; filled-in defaults are only returned after the user confirms", () => {
  render(<Limits />);
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  const texts = () => screen.getAllByRole<HTMLInputElement>("textbox").map(({ value }) => value);
  press("110V");
  expect(texts()).toEqual(["264", "7040"]);
  press("确定");
  expect([toasts, close.mock.calls.length]).toEqual([["请检查输入"], 0]);
  press("使用默认值");
  expect([texts(), onValues.mock.calls]).toEqual([["132", "3520"], []]);
  fireEvent.change(screen.getByRole("textbox", { name: "watts" }), { target: { value: "0088" } });
  press("确定");
  expect([close.mock.calls.length, onValues.mock.calls]).toEqual([1, [[{ volts: 132, watts: 88 }]]]);
});
