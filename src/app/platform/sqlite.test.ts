import { beforeEach, expect, test, vi } from "vitest";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("./database"), async () => (await import("#app/testing/databaseFake")).databaseOn(store));

/** Requests that SQLite has received. The fake replies to each with one row. */
const requested: unknown[] = [];
class TestWorker {
  onmessage = (_: { data: object[] }) => {};
  postMessage(statements: unknown) {
    requested.push(statements);
    queueMicrotask(() => this.onmessage({ data: [{ from: "SQLite" }] }));
  }
}

const [rooms, scenes, change] = ["SELECT rooms", "SELECT scenes", "DELETE"].map((sql) => [{ sql }]);

beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal("Worker", TestWorker);
  requested.length = 0;
  store.clear();
});

test("stored rows answer the first queries, each once, until something changes", async () => {
  const rows = { "SELECT rooms": [{ name: "hall" }], "SELECT scenes": [{ name: "away" }] };
  store.set("settings modelDB", { version: "1" }).set("settings modelRows", { version: "1", rows });
  const { preloadRows, runTransaction } = await import("./sqlite");
  const preloading = preloadRows();
  expect(await runTransaction(rooms)).toEqual([{ name: "hall" }]);
  expect([await preloading, requested]).toEqual([true, []]);
  // All at once: they are answered in the order of the requests.
  const order: string[] = [];
  const ask = (name: string, statements: { sql: string }[]) => runTransaction(statements).then(() => order.push(name));
  await Promise.all([ask("change", change), ask("scenes", scenes), ask("rooms", rooms)]);
  expect([requested, order]).toEqual([
    [change, scenes, rooms],
    ["change", "scenes", "rooms"],
  ]);
});

test("without stored rows SQLite answers", async () => {
  const { preloadRows, runTransaction } = await import("./sqlite");
  expect(await preloadRows()).toBe(false);
  expect(await runTransaction(rooms)).toEqual([{ from: "SQLite" }]);
});
