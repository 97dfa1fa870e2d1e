import { expect, test } from "vitest";
import { opener } from "./opener";
import { type Navigator, ScreenStack } from "./stack";

test("opens a page under its own name, and compiles only with that page's inputs", () => {
  const stack = new ScreenStack(() => undefined);
  const navigator: Navigator = stack;
  opener("AboutApp")(navigator);
  opener("RestartRouterPage")(navigator, { dk: "r" });
  expect(stack.routes()).toEqual([
    { name: "AboutApp", component: "AboutApp" },
    { name: "RestartRouterPage", component: "RestartRouterPage", params: { dk: "r" } },
  ]);

  // `npx tsc` reports a line below that has become valid.
  // @ts-expect-error An unknown page
  opener("RestartRouter");
  // @ts-expect-error No inputs
  opener("RestartRouterPage")(navigator);
  // @ts-expect-error An input of a wrong type
  opener("RestartRouterPage")(navigator, { dk: 1 });
  // @ts-expect-error A misspelled input
  navigator.push({ name: "", component: "RestartRouterPage", params: { dk: "r", key: "r" } });
  // @ts-expect-error An input of a page that has none
  navigator.push({ name: "", component: "AboutApp", params: { dk: "r" } });
});
