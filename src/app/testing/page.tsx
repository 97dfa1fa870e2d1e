import { act, cleanup, fireEvent, render, screen, within } from "@testing-library/react";
import type { ComponentType } from "react";
import { afterEach, beforeEach, vi } from "vitest";
import { setToastRenderer } from "#app/base/toast";
import { isRenderScheduled } from "#app/model/recordChanges";
import { pressBackKey } from "#app/navigation/backKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { type Route, ScreenStack } from "#app/navigation/stack";

/** Toasts that the current test has shown, newest last. */
export const toasts: string[] = [];

// Starts each test with an empty screen and real timers, in every test file that imports this module.
beforeEach(() => {
  toasts.length = 0;
  setToastRenderer((text) => toasts.push(text));
});
afterEach(() => {
  cleanup();
  vi.useRealTimers();
});

/** Opens a page above another one; `top` returns the current route. */
export function open(Page: ComponentType<never>, params: Route["params"] = {}, overrides: Partial<Route> = {}) {
  const stack = new ScreenStack(() => undefined);
  const named = (name: string): Route => ({ name, component: name });
  stack.push(named("below"));
  const route = { ...named("page"), params, ...overrides };
  stack.push(route);
  const Any = Page as ComponentType<PageProps>;
  const { unmount } = render(<Any {...params} navigator={stack.navigatorOf(route)} route={route} />);
  return { unmount, stack, top: () => stack.routes().at(-1)! };
}

/** Taps the only button with this name. */
export const press = (name: string | RegExp): void => void fireEvent.click(screen.getByRole("button", { name }));
/** Taps this button of the open dialog. */
export const answerDialog = (name: string): void =>
  void fireEvent.click(within(screen.getByRole("alertdialog")).getByRole("button", { name }));
export const type = (label: string, value: string): void =>
  void fireEvent.change(screen.getByLabelText(label), { target: { value } });
export const isTextShown = (text: string): boolean => screen.queryByText(text) !== null;
/** The texts of the buttons that are marked as selected, in the bottom sheet if one is open. */
export const pressedButtons = (): (string | null)[] =>
  within(screen.queryByRole("dialog") ?? document.body)
    .queryAllByRole("button", { pressed: true })
    .map(({ textContent }) => textContent);
/** Whether the only switch on screen is on. */
export const isSwitchOn = (): boolean => screen.getByRole("switch").getAttribute("aria-checked") === "true";
/** The values of the readings on screen, without their names. */
export const readingValues = (): (string | null)[] =>
  screen.getAllByRole("definition").map(({ textContent }) => textContent);

/** Presses the back key. Returns whether the unsaved-changes prompt is open then: a second press closes it. */
export function asksToSave(): boolean {
  act(() => void pressBackKey());
  return screen.queryByText(/是否保存对此页面的修改/) !== null;
}

/** Advances fake timers. */
export const advanceTimers = (ms: number): void => void act(() => vi.advanceTimersByTime(ms));
/** Simulates a long press. Needs fake timers. */
export function pressAndHold(element: Element): void {
  fireEvent.pointerDown(element);
  advanceTimers(600);
  fireEvent.pointerUp(element);
  advanceTimers(200);
}
/** Waits until the next frame's callbacks have run and all scheduled renders are done. Needs real timers. */
export const nextPaint = (): Promise<void> =>
  act(async () => {
    do await new Promise<void>((done) => requestAnimationFrame(() => setTimeout(done)));
    while (isRenderScheduled());
  });

/** Replies to the last call of a mocked request, whose last arguments are `ok` and `fail`. A string calls `fail`. */
export function answer(request: (...args: never[]) => void, reply: unknown = {}): void {
  const [ok, fail] = vi.mocked(request).mock.lastCall!.slice(-2) as unknown as ((reply: unknown) => void)[];
  act(() => (typeof reply === "string" ? fail!(reply) : ok!(reply)));
}
