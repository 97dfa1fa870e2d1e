import { isRecord } from "../base/parseJson";
import type { Fields } from "../base/records";

/** The records of a list that came from outside; anything that isn't one is left out. */
export const recordsIn = (list: unknown): Fields[] => (Array.isArray(list) ? list.filter(isRecord) : []);
