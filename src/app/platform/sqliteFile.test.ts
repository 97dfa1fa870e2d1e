import initSqlJs from "sql.js";
import { beforeEach, expect, test, vi } from "vitest";
import { type Row, runTransaction, type Statement } from "./sqliteFile";

const store = vi.hoisted(() => new Map<string, unknown>());
vi.mock(import("./database"), async () => (await import("#app/testing/databaseFake")).databaseOn(store));

const FILE = "settings modelDB";
const create: Statement = { sql: "CREATE TABLE IF NOT EXISTS notes (text text NOT NULL)" };
const add = (...texts: (string | null)[]): Statement[] => [
  create,
  { sql: "INSERT INTO notes VALUES (?)", rows: texts.map((text) => [text]) },
];
const all: Statement[] = [create, { sql: "SELECT text FROM notes ORDER BY text" }];
const textOf = (rows: Row[]): string => rows.map(({ text }) => text).join();

beforeEach(() => store.clear());

test("writes the file once for several transactions, even if one of them fails", async () => {
  await runTransaction(all);
  const writes = vi.spyOn(store, "set");
  const ends = await Promise.allSettled([add("a"), add("b", null), add("c"), all].map(runTransaction));
  expect(ends.map(({ status }) => status)).toEqual(["fulfilled", "rejected", "fulfilled", "fulfilled"]);
  expect(writes).toHaveBeenCalledTimes(1);
  expect(textOf(await runTransaction(all))).toBe("a,c");
  expect(writes, "reading writes nothing").toHaveBeenCalledTimes(1);
});

test("two tabs that write at the same time don't lose each other's rows", async () => {
  await runTransaction(add("1"));
  vi.resetModules();
  const other: typeof import("./sqliteFile") = await import("./sqliteFile");
  const tabs = [runTransaction, other.runTransaction];
  for (const tab of tabs) expect(textOf(await tab(all))).toBe("1");
  await Promise.all(["2", "3", "4", "5"].map((text, place) => tabs[place % 2](add(text))));
  for (const tab of tabs) expect(textOf(await tab(all))).toBe("1,2,3,4,5");
});

test("replaces an unreadable file, and keeps the old file if writing fails", async () => {
  store.set(FILE, { version: "1", file: new Blob(["no database, but long enough to be taken for one"]) });
  await runTransaction(add("a"));
  vi.spyOn(store, "set").mockImplementationOnce(() => {
    throw new Error("full");
  });
  await expect(runTransaction(add("b"))).rejects.toThrow("full");
  expect(textOf(await runTransaction(all))).toBe("a");
});

test("the first change overwrites data that an earlier version had only marked as deleted", async () => {
  const { Database } = await initSqlJs();
  const old = new Database();
  old.run("CREATE TABLE notes (text text NOT NULL); INSERT INTO notes VALUES ('a')");
  for (let row = 0; row < 200; row++) old.run("INSERT INTO notes VALUES (?)", [`${"-".repeat(50)}QMXKTA`]);
  old.run("DELETE FROM notes WHERE text <> 'a'");
  const file = new Blob([old.export() as Uint8Array<ArrayBuffer>]);
  expect(await file.text()).toContain("QMXKTA");
  store.set(FILE, { version: "old", file });
  expect(textOf(await runTransaction([...add("b"), ...all]))).toBe("a,b");
  expect(await new Blob([(store.get(FILE) as { file: Uint8Array<ArrayBuffer> }).file]).text()).not.toContain("QMXKTA");
});
