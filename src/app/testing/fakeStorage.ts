import { beforeEach } from "vitest";
import { Storage } from "#app/model/Storage";

/** What the phone has stored, in tests that import this; at first nothing. */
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
