import { expect, test, vi } from "vitest";
import { secrets } from "./secrets";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("./database"), async (original) => ({
  ...(await original()),
  ...(await import("#app/testing/databaseFake")).databaseOn(store),
}));

const read = () => new Promise((done) => secrets.get("list", done));

test("an update keeps changes that another tab has written while it was running", async () => {
  secrets.save("list", "a");
  await read();
  const other = store.get("secrets list");
  secrets.save("list", "b");
  const change = vi.fn((text: string | undefined) => {
    if (text === "b") store.set("secrets list", other);
    return `${text}, c`;
  });
  secrets.update("list", change);
  expect(await read()).toBe("a, c");
  secrets.update("list", () => undefined);
  expect(await read()).toBe("a, c");
});
