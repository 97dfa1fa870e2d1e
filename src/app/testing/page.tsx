import { act, cleanup, fireEvent, render, screen, within } from "@testing-library/react";
import type { ComponentType } from "react";
import { afterEach, beforeEach, vi } from "vitest";
import { setToastRenderer } from "#app/base/toast";
import { isRenderScheduled } from "#app/model/recordChanges";
import { pressBackKey } from "#app/navigation/backKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type Route, ScreenStack } from "#app/navigation/stack";

/** What the user was told in this test, newest last. */
export const toasts: string[] = [];

// So for every file that takes anything from here: each test begins with an empty screen and real timers.
beforeEach(() => {
  toasts.length = 0;
  setToastRenderer((text) => toasts.push(text));
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/** Opens a page above another one; `top` tells where the user is. */
export function open(Page: ComponentType<never>, params: Route["params"] = {}, more: Partial<Route> = {}) {
  const stack = new ScreenStack(() => undefined);
  const named = (name: string): Route => ({ name, component: name });
  stack.push(named("below"));
  const route = { ...named("page"), params, ...more };
  stack.push(route);
  const Any = Page as ComponentType<PageProps>;
  const { unmount } = render(<Any {...params} navigator={stack.navigatorOf(route)} route={route} />);
  return { unmount, stack, top: () => stack.routes().at(-1)! };
}

/** The only button of this name is tapped. */
export const press = (name: string | RegExp): void => void fireEvent.click(screen.getByRole("button", { name }));
/** The dialog on screen is answered with this button. */
export const answerDialog = (name: string): void =>
  void fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name }));
export const type = (label: string, value: string): void =>
  void fireEvent.change(screen.getByLabelText(label), { target: { value } });
export const isTextShown = (text: string): boolean => screen.queryByText(text) !== null;
/** The texts of the buttons that are marked as chosen. */
export const pressedButtons = (): (string | null)[] =>
  screen.queryAllByRole("button", { pressed: true }).map(({ textContent }) => textContent);
/** Whether the only switch is on. */
export const isSwitchOn = (): boolean => screen.getByRole("switch").getAttribute("aria-checked") === "true";
/** The values that stand beside their names. */
export const readingValues = (): (string | null)[] =>
  screen.getAllByRole("definition").map(({ textContent }) => textContent);

/** Presses the back key. Returns whether the unsaved-changes prompt is open then: a second press closes it. */
export function asksToSave(): boolean {
  act(() => void pressBackKey());
  return screen.queryByText(/是否保存对此页面的修改/) !== null;
}

/** Time passes, where timers are fake. */
export const advanceTimers = (ms: number): void => void act(() => vi.advanceTimersByTime(ms));
/** A long press, where timers are fake. */
export function pressAndHold(element: Element): void {
  fireEvent.pointerDown(element);
  advanceTimers(600);
  fireEvent.pointerUp(element);
  advanceTimers(200);
}
/** What waits for the next frame has happened, and all that was written is painted, where timers are real. */
export const nextPaint = (): Promise<void> =>
  act(async () => {
    do await new Promise<void>((done) => requestAnimationFrame(() => setTimeout(done)));
    while (isRenderScheduled());
  });

/** Answers the last call of a mocked request, whose last inputs are `ok` and `fail`; a text is a failure. */
export function answer(request: (...args: never[]) => void, reply: object | string = {}): void {
  const [ok, fail] = vi.mocked(request).mock.lastCall!.slice(-2) as unknown as ((reply: unknown) => void)[];
  act(() => (typeof reply === "string" ? fail!(reply) : ok!(reply)));
}
