import { expect, test, vi } from "vitest";
import { EmittertType } from "./EmittertType";
import { addListener, emit, hasListeners } from "./events";

test("calls all listeners in order, even if one throws or removes itself", () => {
  const logged = vi.spyOn(console, "error").mockImplementation(() => {});
  const log: string[] = [];
  const once = addListener("scene", () => {
    log.push("once");
    once.remove();
  });
  addListener("scene", () => {
    throw new Error("faulty screen");
  });
  addListener("scene", () => log.push("always"));
  emit("scene");
  emit("scene");
  expect(log).toEqual(["once", "always", "always"]);
  expect(logged).toHaveBeenCalledTimes(2);
});

test("an unknown event name or a missing payload is a compile error", () => {
  const listener = vi.fn();
  // @ts-expect-error: misspelled
  const subscription = addListener("devcie", listener);
  // @ts-expect-error: misspelled
  emit("devcie");
  // @ts-expect-error: not in `Payloads`
  emit(EmittertType.LOCAL_ALARM);
  // @ts-expect-error: the payload is missing
  emit("router");
  expect(listener).toHaveBeenCalledOnce();
  subscription.remove();
  // @ts-expect-error: misspelled
  expect(hasListeners("devcie")).toBe(false);
});
