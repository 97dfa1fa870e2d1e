import { act } from "@testing-library/react";
import { vi } from "vitest";
import { SortableList } from "#app/widgets/lists/SortableList";

/** Reverses the last sortable list on screen. The test file must mock `SortableList` with `{ spy: true }`. */
export function reverseItems(): void {
  const { items, change } = vi.mocked(SortableList).mock.lastCall![0];
  act(() => change(items.toReversed()));
}
