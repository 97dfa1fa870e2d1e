import type { Id } from "./records";

/** Compares ids, which may be numbers or strings. A missing id equals nothing, not even another missing one. */
export const sameId = (a: Id | null | undefined, b: Id | null | undefined): boolean =>
  a !== undefined && a !== null && b !== undefined && b !== null && String(a) === String(b);
