// @vitest-environment happy-dom
import { act, render } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { pages } from "#app/navigation/screenRegistries";
import { ScreenStack } from "#app/navigation/stack";
import { PageFrame } from "./PageFrame";

test.each([
  ["whose code can't be loaded", () => Promise.reject(new Error("offline"))],
  [
    "that throws an error",
    async () => () => {
      throw new Error("broken");
    },
  ],
])("a page %s shows an error message and can be closed", async (_, load) => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  pages.add({ Broken: load });
  const stack = new ScreenStack(() => undefined);
  stack.push({ name: "Lower", component: "Lower" });
  stack.push({ name: "Upper", component: "Broken" });
  const { container, unmount } = render(<PageFrame navigator={stack} route={stack.routes()[1]!} />);
  await act(async () => {});
  expect(container.textContent).toContain("出了点问题");
  container.querySelector<HTMLElement>(".back")!.click();
  expect(stack.routes().map(({ name }) => name)).toEqual(["Lower"]);
  unmount();
});
