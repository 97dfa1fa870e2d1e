import type { Id } from "./records";

/** An id as the orders want it: digits as a number, a key with letters, or with a zero in front, as the text that it is. */
export const idNumber = (id: Id): Id => (/^(0|[1-9]\d{0,14})$/.test(String(id)) ? Number(id) : id);
