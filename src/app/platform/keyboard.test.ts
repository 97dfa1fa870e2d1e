import { afterEach, expect, test, vi } from "vitest";
import { onKeyboardHide } from "./keyboard";

afterEach(vi.unstubAllGlobals);

test.each([
  ["the keyboard closes", { width: 844, height: 390 }, 1],
  ["the browser hides a toolbar", { width: 844, height: 236 }, 0],
  ["the phone is rotated while the keyboard is open", { width: 390, height: 500 }, 0],
])("when %s (%o), calls back %i times", (_, size, calls) => {
  const view = Object.assign(new EventTarget(), { width: 844, height: 180 });
  vi.stubGlobal("window", { visualViewport: view });
  const callback = vi.fn();
  onKeyboardHide(callback);
  Object.assign(view, size);
  view.dispatchEvent(new Event("resize"));
  expect(callback).toHaveBeenCalledTimes(calls);
});
