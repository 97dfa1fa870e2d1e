import { expect, test, vi } from "vitest";
import { EmittertType } from "./EmittertType";
import { addListener, emit, hasListeners } from "./events";

test("calls all listeners in order, even if one throws or removes itself", () => {
  const said = vi.spyOn(console, "error").mockImplementation(() => {});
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
  expect(said).toHaveBeenCalledTimes(2);
});

test("an unknown event name or a missing payload is a compile error", () => {
  const heard = vi.fn();
  // @ts-expect-error: misspelled
  const misspelt = addListener("devcie", heard);
  // @ts-expect-error: misspelled
  emit("devcie");
  // @ts-expect-error: not in `Payloads`
  emit(EmittertType.LOCAL_ALARM);
  // @ts-expect-error: the payload is missing
  emit("router");
  expect(heard).toHaveBeenCalledOnce();
  misspelt.remove();
  // @ts-expect-error: misspelled
  expect(hasListeners("devcie")).toBe(false);
});
