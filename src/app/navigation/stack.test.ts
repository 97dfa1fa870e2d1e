import { expect, test } from "vitest";
import type { PageToOpen } from "./PageInputs";
import { ScreenStack } from "./stack";

test("ends the work of closed screens, top one first, before the work of the next screen starts", () => {
  const log: string[] = [];
  const stack = new ScreenStack((component) => () => {
    log.push(`+${component}`);
    return () => log.push(`-${component}`);
  });
  const route = (component: string) => ({ name: component, component });
  stack.push(route("Welcome"));
  stack.resetTo(route("Main"));
  const second = route("Second");
  stack.push(second);
  stack.push(route("Third"));
  stack.popToRoute(second);
  stack.resetTo(route("Login"));
  expect(log.join(" ")).toBe("+Welcome -Welcome +Main +Second +Third -Third -Second -Main +Login");
  expect(stack.getCurrentRoutes().map(({ name }) => name)).toEqual(["Login"]);
  stack.pop();
  expect(stack.getCurrentRoutes()).toHaveLength(1);
});

test("pushing the same route twice opens two screens", () => {
  const stack = new ScreenStack(() => undefined);
  const page = { name: "Page", component: "Page" };
  stack.push(page);
  stack.push(page);
  expect(new Set(stack.routes()).size).toBe(2);
  stack.pop();
  expect(stack.routes()).toEqual([page]);
});

test("`remove` closes a covered screen and not those above it, but never the last one", () => {
  const stack = new ScreenStack(() => undefined);
  for (const name of ["Main", "Editor", "Alarm"]) stack.push({ name, component: name });
  const [main, editor] = stack.getCurrentRoutes();
  const names = () => stack.routes().map(({ name }) => name);
  stack.remove(editor!);
  stack.remove(editor!);
  expect(names()).toEqual(["Main", "Alarm"]);
  stack.pop();
  stack.remove(main!);
  expect(names()).toEqual(["Main"]);
});

test("a raised screen stays when those below close, until it closes itself or the login ends", () => {
  const stack = new ScreenStack(() => undefined);
  const route = (name: string) => ({ name, component: name });
  const names = () => stack.routes().map(({ name }) => name);
  for (const name of ["Main", "Form"]) stack.push(route(name));
  stack.raise(route("Call"));
  const call = stack.routes().at(-1)!;
  stack.popToTop();
  stack.push(route("Alarm"));
  expect([names(), stack.getCurrentRoutes()]).toMatchObject([
    ["Main", "Alarm", "Call"],
    [{ name: "Main" }, { name: "Alarm" }],
  ]);
  stack.navigatorOf(call).pop();
  expect(names()).toEqual(["Main", "Alarm"]);
  stack.raise(route("Call"));
  expect([stack.back(), stack.back(), stack.back(), names()]).toEqual([true, true, false, ["Main"]]);
  stack.raise(route("Call"));
  stack.resetTo(route("Login"));
  expect(names()).toEqual(["Login"]);
});

test("a surfaced screen and those that it opens are above raised screens, until it closes or another is raised", () => {
  const stack = new ScreenStack(() => undefined);
  const names = () => stack.routes().map(({ name }) => name);
  const open = (name: string) => stack.push({ name, component: name });
  const raise = (name: string) => stack.raise({ name, component: name });
  open("Main");
  raise("Call");
  open("Alarm");
  stack.surface();
  open("Camera");
  expect(names()).toEqual(["Main", "Call", "Alarm", "Camera"]);
  stack.back();
  stack.back();
  expect(names()).toEqual(["Main", "Call"]);
  open("Alarm");
  stack.surface();
  raise("Ring");
  expect(names()).toEqual(["Main", "Alarm", "Call", "Ring"]);
});

test("a page closes or replaces itself, not the page that has opened above it", () => {
  const stack = new ScreenStack(() => undefined);
  const route = (name: string) => ({ name, component: name }) as PageToOpen;
  for (const name of ["Main", "Form", "Alarm"]) stack.push(route(name));
  const names = () => stack.routes().map(({ name }) => name);
  const form = stack.navigatorOf(stack.routes()[1]!);
  form.replace(route("Next"));
  expect(names()).toEqual(["Main", "Next", "Alarm"]);
  stack.navigatorOf(stack.routes()[1]!).pop();
  expect(names()).toEqual(["Main", "Alarm"]);
  // The page is closed, so the new one opens on top.
  form.replace(route("Last"));
  expect(names()).toEqual(["Main", "Alarm", "Last"]);
});
