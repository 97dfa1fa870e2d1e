import { expect, test } from "vitest";
import { toNumericId } from "./toNumericId";

test("converts an id to a number only if it stays the same id", () => {
  const ids = [7, "7", "0", "10000001", "0012", "1e5", "ab12", "12345678901234567890", ""];
  expect(ids.map(toNumericId)).toEqual([7, 7, 0, 10000001, "0012", "1e5", "ab12", "12345678901234567890", ""]);
});
