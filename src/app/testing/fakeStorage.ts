import { beforeEach } from "vitest";
import { Storage } from "#app/model/Storage";

/** Replaces the phone's `Storage` in test files that import this. Empty at the start of each test. */
export const fakeStorage = new Map<string, string>();

beforeEach(() => fakeStorage.clear());
Object.assign(Storage, {
  get: (key, answer) => answer(fakeStorage.get(key)),
  save: (key, text) => void fakeStorage.set(key, text),
  delete: (key) => void fakeStorage.delete(key),
  update(key, change, kept) {
    fakeStorage.set(key, change(fakeStorage.get(key))!);
    kept?.();
  },
} satisfies typeof Storage);
