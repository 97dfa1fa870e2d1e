import { beforeEach, expect, test, vi } from "vitest";
import { toastShow } from "#app/base/toast";
import { Storage } from "./Storage";

vi.mock(import("#app/base/toast"));

const box = vi.hoisted(() => ({ values: new Map<string, unknown>(), broken: false }));
vi.mock(import("#app/platform/database"), async (original) => ({
  ...(await original()),
  async readEntry<T>(_box: string, key: string) {
    await new Promise((done) => setTimeout(done));
    if (box.broken) throw new Error("unreadable");
    return box.values.get(key) as T | undefined;
  },
  async writeEntry(_box: string, key: string, value: unknown) {
    box.values.set(key, value);
  },
}));

const read = (key: string) => new Promise<string | undefined>((done) => Storage.get(key, done));

beforeEach(() => {
  box.values.clear();
  box.broken = false;
});

test("calls back asynchronously, in the order of the calls, with the values saved before", async () => {
  const answers: unknown[] = [];
  Storage.get("a", (text) => answers.push(text));
  Storage.save("a", "1");
  Storage.get("a", (text) => answers.push(text));
  expect(answers).toEqual([]);
  await read("b");
  expect(answers).toEqual([undefined, "1"]);
});

test("simultaneous updates of a value don't overwrite each other", async () => {
  Storage.update("list", (text) => `${text ?? ""}a`);
  Storage.update("list", (text) => `${text ?? ""}b`);
  expect(await read("list")).toBe("ab");
});

test("if a value can't be read, `get` returns `undefined` and `update` doesn't change it", async () => {
  box.values.set("account", "[1]");
  box.broken = true;
  Storage.update("account", () => "[]");
  expect(await read("account")).toBeUndefined();
  box.broken = false;
  expect(await read("account")).toBe("[1]");
});

test("`update` calls `onSaved` once the value is stored, or shows a toast if that fails", async () => {
  const kept = vi.fn();
  Storage.update("songs", () => "[1]", kept);
  expect(kept).not.toHaveBeenCalled();
  await read("songs");
  expect(kept).toHaveBeenCalledOnce();
  box.broken = true;
  for (const asked of [undefined, kept]) Storage.update("songs", () => "[2]", asked);
  await read("songs");
  expect([kept.mock.calls.length, vi.mocked(toastShow).mock.calls]).toEqual([1, [["文件操作失败，请重试"]]]);
});
