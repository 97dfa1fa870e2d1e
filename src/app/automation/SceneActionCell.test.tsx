// @vitest-environment happy-dom
import { render } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { press } from "#app/testing/page";
import { SceneActionCell } from "./SceneActionCell";

test("a tap selects or deselects a row of a multiple-choice list", () => {
  const tell = vi.fn();
  const rows = ["门开", "门关", "暂停"];
  render(<SceneActionCell isMultipleChoice sceneActionArray={rows} selectNumberArray={[2, 1]} onClickCellFun={tell} />);
  for (const row of rows) press(row);
  expect(tell.mock.calls).toEqual([[[2, 1, 0]], [[2]], [[1]]]);
});
