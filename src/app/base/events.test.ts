import { expect, test, vi } from "vitest";
import { addListener, emit } from "./events";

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
