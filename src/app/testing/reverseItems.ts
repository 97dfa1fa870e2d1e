import { act } from "@testing-library/react";
import { vi } from "vitest";
import { SortableList } from "#app/widgets/lists/SortableList";

/** Reverses the last sortable list on screen, as by dragging. The test file mocks `SortableList` with `{ spy: true }`. */
export function reverseItems(): void {
  const { items, change } = vi.mocked(SortableList).mock.lastCall![0];
  act(() => change(items.toReversed()));
}
