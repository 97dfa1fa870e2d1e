import { expect, test, vi } from "vitest";
import { EmittertType } from "./EmittertType";
import { addListener, emit, hasListeners } from "./events";

test("every listener is called in order, whatever another one does", () => {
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

test("a name that isn't listed doesn't compile, nor does an event without what it always carries", () => {
  const heard = vi.fn();
  // @ts-expect-error: misspelt
  const misspelt = addListener("devcie", heard);
  // @ts-expect-error: misspelt
  emit("devcie");
  // @ts-expect-error: of no use to anybody
  emit(EmittertType.LOCAL_ALARM);
  // @ts-expect-error: listeners read the message
  emit("router");
  expect(heard).toHaveBeenCalledOnce();
  misspelt.remove();
  // @ts-expect-error: misspelt
  expect(hasListeners("devcie")).toBe(false);
});
