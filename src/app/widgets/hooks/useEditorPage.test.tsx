// @vitest-environment happy-dom
import { act, cleanup, fireEvent, render, screen, within } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { flags } from "#app/base/flags";
import type { Fail } from "#app/communication/rest/Fetch";
import { pressBackKey } from "#app/navigation/backKey";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { ScreenStack } from "#app/navigation/stack";
import { SettingsPage } from "../frames/SettingsPage";
import { useEditorPage } from "./useEditorPage";
import { useRequest } from "./useRequest";

const TEXT = "是否保存？";
const leave = vi.fn();
const saves: { ok(): void; fail: Fail }[] = [];

function Editor(options: { isLocal?: boolean }) {
  const navigator = { ...stack, pop: () => void [leave(), stack.pop()] };
  const { sendRequest, ...request } = useRequest();
  const save = () => sendRequest({ send: (ok, fail) => saves.push({ ok: () => ok({}), fail }), done: navigator.pop });
  const { changed, page } = useEditorPage({ navigator, text: TEXT, save, request, ...options });
  return (
    <SettingsPage title="情景模式" {...page}>
      <input onChange={changed} />
    </SettingsPage>
  );
}

let stack: ScreenStack;
const page = (isCovered = false) => (
  <CoveredContext value={isCovered}>
    <Editor />
  </CoveredContext>
);
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
const answer = (name: string) => fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name }));
/** Presses the back key. Returns whether it was handled. */
function backKey(): boolean {
  let isHandled = false;
  act(() => {
    isHandled = pressBackKey();
  });
  return isHandled;
}
const change = () => fireEvent.change(document.querySelector("input")!, { target: { value: "x" } });
const isPromptOpen = () => screen.queryByText(TEXT) !== null;

beforeEach(() => {
  vi.clearAllMocks();
  flags.__login__ = true;
  saves.length = 0;
  stack = new ScreenStack(() => undefined);
  for (const component of ["Home", "Editor"]) stack.push({ name: component, component });
});
afterEach(cleanup);

test("after a change, the back arrow and the back key open the prompt; the back key closes it again", () => {
  render(page());
  expect([backKey(), isPromptOpen()]).toEqual([false, false]);
  change();
  expect([backKey(), isPromptOpen()]).toEqual([true, true]);
  expect([backKey(), isPromptOpen(), leave.mock.calls.length]).toEqual([true, false, 0]);
  press("返回");
  expect([isPromptOpen(), stack.routes().length]).toEqual([true, 2]);
  answer("不保存");
  expect([isPromptOpen(), leave.mock.calls.length, saves.length]).toEqual([false, 1, 0]);
});

test("the browser asks before it discards changes by a reload", () => {
  const asks = () => !dispatchEvent(new Event("beforeunload", { cancelable: true }));
  render(page());
  expect(asks()).toBe(false);
  change();
  expect(asks()).toBe(true);
  cleanup();
  expect(asks()).toBe(false);
});

test("without changes, the back arrow closes the page", () => {
  render(page());
  press("返回");
  expect(stack.routes()).toHaveLength(1);
});

test("changes aren't lost while a save is pending, or after it has failed", () => {
  render(page());
  press("保存");
  // Some changes don't need the prompt, but they are being saved, too.
  expect([backKey(), isPromptOpen()]).toEqual([true, false]);
  act(() => saves[0]!.fail("网络请求失败"));
  change();
  backKey();
  answer("保存");
  expect([saves.length, isPromptOpen(), backKey(), isPromptOpen(), leave.mock.calls.length]).toEqual([
    2,
    false,
    true,
    false,
    0,
  ]);
  act(() => saves[1]!.fail("网络请求失败"));
  expect([backKey(), isPromptOpen()]).toEqual([true, true]);
  answer("保存");
  act(() => saves[2]!.ok());
  expect(leave).toHaveBeenCalledOnce();
});

test("the prompt is hidden while another page covers the editor, and doesn't handle the back key then", () => {
  const { rerender } = render(page());
  change();
  rerender(page(true));
  expect(backKey()).toBe(false);
  rerender(page());
  backKey();
  rerender(page(true));
  expect([isPromptOpen(), backKey()]).toEqual([false, false]);
  rerender(page());
  expect(isPromptOpen()).toBe(true);
});

test("with a gateway login, only editors that save without the cloud open the prompt", () => {
  flags.__login__ = false;
  const { rerender } = render(page());
  change();
  expect([backKey(), isPromptOpen()]).toEqual([false, false]);
  press("返回");
  expect([isPromptOpen(), stack.routes().length]).toEqual([false, 1]);
  rerender(
    <CoveredContext value={false}>
      <Editor isLocal />
    </CoveredContext>,
  );
  expect([backKey(), isPromptOpen()]).toEqual([true, true]);
});
