import type { Id } from "./records";

/** Whether two ids name the same thing: they come as number or as text. An absent one names nothing. */
export const sameId = (a: Id | null | undefined, b: Id | null | undefined): boolean =>
  a !== undefined && a !== null && b !== undefined && b !== null && String(a) === String(b);
