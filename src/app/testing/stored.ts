import { beforeEach } from "vitest";
import { Storage } from "#app/model/Storage";

/** What the phone has stored, in tests that import this; at first nothing. */
export const stored = new Map<string, string>();

beforeEach(() => stored.clear());
Object.assign(Storage, {
  get: (key, answer) => answer(stored.get(key)),
  save: (key, text) => void stored.set(key, text),
  delete: (key) => void stored.delete(key),
  update(key, change, kept) {
    stored.set(key, change(stored.get(key))!);
    kept?.();
  },
} satisfies typeof Storage);
