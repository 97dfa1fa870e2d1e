import type { Id } from "./records";

/** An id as the orders want it: digits as a number, a key with letters as the text that it is. */
export const idNumber = (id: Id): Id => (/^\d{1,15}$/.test(String(id)) ? Number(id) : id);
